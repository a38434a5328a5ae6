// Scene files, and the pointer on the objects they make.
#include <fstream>

#include "platform/scene/scene_file.hpp"
#include "platform/screen/picture.hpp"
#include "platform/screen/touch_zoom.hpp"
#include "platform/time/clip_file.hpp"
#include "tests/game.hpp"

namespace {
class Scene : public Stage {
 protected:
  void Load(const std::string& text) {
    std::string file = folder_ / "scene.xml";
    std::ofstream(file) << text;
    SceneFile(file, "tests").Build();
  }
  std::string log_;
};

TEST_F(Scene, FaultsStopTheStartWithFileLineAndRemedy) {
  struct {
    const char *text, *message;
  } const FAULTS[] = {
      {"", "scene.xml: the file is missing or empty"},
      {"<scene>\n<obj name='a'>\n</scene>", "scene.xml:3: .*mend"},
      {"<scene>\n<obj name='a' visble='1'/></scene>", "scene.xml:2: .*visble.*nearest is 'visible'"},
      {"<scene>\n\n<sprite name='a'/></scene>", "scene.xml:3: .*<sprite>.*nearest is <spr>"},
      {"<scene><obj name='a' event_mdown=\"*GotoZZ('x')\"/></scene>", "scene.xml:1: .*GotoZZ.*nearest is 'GotoZz'"},
      {"<scene><obj name='a' pos_x='left'/></scene>", "pos_x=.left. should be a number"},
      {"<scene><gate_room room='shore'/></scene>", "needs to="},
      {"<scene>\n<gate_room room='shore' to='x' visble='1'/></scene>",
       "scene.xml:2: in <gate_room>: .*nearest is 'visible'"},
      {"<scene><define element='x'><x/></define><x/></scene>", "contains itself"},
      {"<scene><obj name='a' input='no'/></scene>", "input=.no. should be a number"},
      {"<scene><obj/></scene>", "needs a name"},
      {"<scene>\n<obj name='a'>\n<obj name='a'/></obj></scene>", "scene.xml:3: .*another a in .*scene.xml.*name"},
      {"<scene><sway name='a' fixed='botom'/></scene>", "in <sway>: .*nearest is 'bottom'"},
      {"<scene><ripple name='a' period='0'/></scene>", "should be above 0"},
  };
  for (auto& fault : FAULTS) EXPECT_EXIT(Load(fault.text), testing::ExitedWithCode(2), fault.message) << fault.text;
}

TEST_F(Scene, FaultsInClipsStopTheStartToo) {
  struct {
    const char *file, *text, *message;
  } const FAULTS[] = {
      {"x.anim", "<anims>\n<anim name='a'><clip><track rez='x'/></clip></anim></anims>", "x.anim:2: .*'rez'.*'res'"},
      {"x.anim", "<anim><clip><track><key at='0'/>\n<kee at='1'/></track></clip></anim>", "x.anim:2: .*<kee>.*<key>"},
      {"x.film", "<film><shot from='0' to='1'><key at='0' alpha='1'/></shot></film>", "x.film:1: .*'alpha'.*'alp'"},
      {"x.film", "<film><sub at='soon' id='x'/></film>", "at=.soon. should be a number"},
      {"x.film", "<film><shot res='x' speaks='1 2 3'/></film>", "speaks=.1 2 3. should be seconds, from and to"},
      {"x.film", "<film><shot res='head' on='bodi'/><shot res='body'/></film>", "there is no bodi"},
      {"x.film", "<film><shot res='a' on='b'/><shot res='b' on='a'/></film>", "is carried by itself"},
  };
  for (auto& fault : FAULTS) {
    std::ofstream(folder_ / fault.file) << fault.text;
    EXPECT_EXIT(CheckClipFile(folder_ / fault.file), testing::ExitedWithCode(2), fault.message) << fault.text;
  }
}

TEST_F(Scene, OnlyTheFileThatMadeAnObjectMakesItAnew) {
  Load("<obj name='a' pos_x='1'/>");
  Load("<obj name='a' pos_x='2'/>");
  EXPECT_EQ(Get("a").pos_x, 2);
  std::filesystem::copy(folder_ / "scene.xml", folder_ / "other.xml");
  EXPECT_EXIT(SceneFile(folder_ / "other.xml", "tests").Build(), testing::ExitedWithCode(2),
              "other.xml:1: .*another a in .*scene.xml");
}

TEST_F(Scene, OnlyTheFrontObjectIsReached) {
  Load("<obj name='room'><obj name='back' area='0 0 100 100'/><obj name='front' area='50 0 100 100'/></obj>");
  Attach("room", "top");
  auto at = [](double x) { return ReachedObject({x, 50}); };
  EXPECT_EQ(at(20), "back");
  EXPECT_EQ(at(70), "front");
  Set("front", {.input = false});
  EXPECT_EQ(at(70), "back") << "without input it lets everything through";
  Set("front", {.visible = false, .input = true});
  EXPECT_EQ(at(70), "back");
  Set("front", {.inputhidden = true});
  EXPECT_EQ(at(70), "front") << "a hidden gate keeps taking presses";
  Set("back", {.pos_z = 1});
  EXPECT_EQ(at(70), "back");
  Set("room", {.croprect_init = true, .croprect_x = 0, .croprect_y = 0, .croprect_w = 60, .croprect_h = 60});
  EXPECT_NE(at(70), "back") << "outside the clip nothing is reached";
}

TEST_F(Scene, ARingIsTakenThroughItsHoleAndBesideItWhereItsGapsCount) {
  constexpr int SIDE = 64;
  std::vector<bool> ring(SIDE * SIDE);
  for (int i = 0; i < SIDE * SIDE; ++i) {
    double radius = std::hypot(i % SIDE - SIDE / 2, i / SIDE - SIDE / 2);
    ring[i] = radius > 20 && radius < 30;
  }
  Load("<spr name='ring' res='assets/tests/ring' at='100 100'/>");
  FindPicture("assets/tests/ring")->solid = std::make_shared<std::vector<bool>>(ring);
  Attach("ring", "top");
  const Point METAL{125, 100}, HOLE{100, 100}, BESIDE{100, 64}, CORNER{72, 72};
  EXPECT_EQ(ReachedObject(METAL), "ring");
  EXPECT_NE(ReachedObject(HOLE), "ring");
  Set("ring", {.inputgaps = true});
  EXPECT_EQ(ReachedObject(HOLE), "ring");
  EXPECT_EQ(ReachedObject(BESIDE), "ring") << "by a hair's breadth";
  EXPECT_NE(ReachedObject(CORNER), "ring") << "outside it, though within its picture";
}

TEST_F(Scene, HandlersRunInOrderAndMayDeleteTheirObject) {
  Load("<obj name='a' area='0 0 100 100'/>");
  Attach("a", "top");
  auto note = [this](const char* what) { return Handler([this, what] { log_ += what; }); };
  Set("a", {.event_mdown = note("down "),
            .event_mup = note("up "),
            .event_menter = note("in "),
            .event_mleave = note("out ")});
  PointerMove({50, 50});
  PointerPress({50, 50});
  PointerRelease({50, 50});
  PointerMove({500, 500});
  EXPECT_EQ(log_, "in down up out ");
  Set("a", {.event_mdown = [] { Delete("a"); }});
  PointerPress({50, 50});
  Tick(0.1);
  EXPECT_EQ(log_, "in down up out in out ") << "the leave handler of a deleted object still runs, once";
  Load("<obj name='a' area='0 0 100 100'/>");
  Attach("a", "top");
  Set("a", {.event_menter = [] { Delete("a"); }, .event_mleave = note("out ")});
  Tick(0.1);
  Tick(0.1);
  EXPECT_EQ(log_, "in down up out in out out ") << "also of one that goes as it is entered";
}

TEST_F(Scene, WhatIsDroppedGoesHomeUnlessTheGameMovedIt) {
  Load("<obj name='a' area='-10 -10 20 20' at='100 100' drag='1'/>");
  Attach("a", "top");
  PointerPress({105, 100});
  PointerMove({305, 200});
  EXPECT_EQ(Get("a").pos_x, 300) << "it keeps its distance to the pointer";
  PointerRelease({305, 200});
  EXPECT_EQ(Get("a").pos_x, 100);
  Set("a", {.event_dragdrop = [] { Set("a", {.pos_x = Get("a").pos_x}); }});
  PointerPress({105, 100});
  PointerMove({305, 200});
  PointerRelease({305, 200});
  EXPECT_EQ(Get("a").pos_x, 300);
}

TEST_F(Scene, WhatADragMeansIsForTheGameToSay) {
  Load(
      "<scene><obj name='knob' area='-9 -9 18 18' at='100 100' drag='1'/><obj name='other' area='-9 -9 18 18' at='300 "
      "300' drag='1'/></scene>");
  Attach("knob", "top");
  Attach("other", "top");
  auto slide = [this] {
    log_ += "moved ";
    Set("knob", {.pos_x = std::min(Get("knob").pos_x, 150.0), .pos_y = 100});
  };
  Set("knob", {.event_drag = slide});
  PointerPress({100, 100});
  PointerMove({200, 250});
  Tick(0.1);
  EXPECT_EQ(log_, "moved ") << "only when the pointer moves";
  EXPECT_EQ(Get("knob").pos_x, 150) << "and it stays where the handler put it";
  PointerRelease({200, 250});
  EXPECT_EQ(Get("knob").pos_x, 150);

  Set("other", {.event_dragdrop = [] { StartDrag("knob"); }});
  PointerPress({300, 300});
  PointerRelease({400, 400});
  EXPECT_EQ(DraggedObject(), "knob");
  EXPECT_EQ(Get("other").pos_x, 300) << "it goes home when something else is taken in hand";
  Delete("knob");
  EXPECT_EQ(DraggedObject(), "");
}

TEST_F(Scene, WhatATouchZoomEnlargesGoesHomeAndToTheInterfaceAsItIsSeen) {
  Load("<obj name='a' area='-10 -10 20 20' at='300 100' drag='1'/>");
  Attach("a", "zv_level_internal");
  Set("a", {.pos_z = 1000});
  Send("Command_Level_SetZoom", {{"zoom", true}});
  ZoomAt({0, 0}, 2);
  PointerPress({600, 200});
  PointerRelease({700, 300});
  EXPECT_EQ(PositionIn("a", "zv_level_internal"), (Point{300, 100}));
  AttachInPlace("a", "top");
  EXPECT_EQ((Point{Get("a").pos_x, Get("a").pos_y}), (Point{600, 200}));
  EXPECT_EQ(Get("a").scale_x, 2);
}

TEST_F(Scene, AStepOfADragMayAskForTheSameAgain) {
  Load("<obj name='a' area='0 0 100 100' drag='1'/>");
  Attach("a", "top");
  int releases = 0;
  std::function<void()> each = [&] { ++releases, OnNextRelease(each); };
  OnNextRelease(each);
  Set("a", {.event_startdrag = [] { StartDrag("a"); }});
  for (int times : {0, 1, 2}) {
    EXPECT_EQ(releases, times);
    PointerPress({50, 50});
    EXPECT_EQ(DraggedObject(), "a");
    PointerRelease({50, 50});
  }
}

TEST_F(Scene, AGridMadeByCallHasThePointsThatItIsGiven) {
  Create(Kind::grd, "net", "top");
  Set("net", {.cols = 4, .rows = 3});
  EXPECT_EQ(DrawSize("net"), (Size{64, 64}));
  for (int i = 0; i < 12; ++i) SetGridPoint("net", i, i % 4 * 30, i / 4 * 30);
  EXPECT_EQ(DrawSize("net"), (Size{90, 60}));
}

TEST_F(Scene, WhoWaitsForACarryHearsOfItOnce) {
  Load("<scene><obj name='thing' at='100 100' scale_x='-2'/><obj name='bar' at='500 700'/></scene>");
  for (std::string gone : {"", "bar", "thing"}) {
    if (!gone.empty()) Create(Kind::obj, "thing", "top");
    Attach("thing", "top");
    Attach("bar", "top");
    Carry(Transport::scene_to_inventory, "thing", "bar", {}, [this] { log_ += "!"; });
    Tick(0.3);
    Delete(gone);
    Tick(0.2);
    EXPECT_EQ(log_, "");
    for (int i = 0; i < 10; ++i) Tick(0.1);
    EXPECT_EQ(std::exchange(log_, ""), "!") << gone;
  }
}

TEST_F(Scene, ALevelThatIsBeingLeftHearsNothingMore) {
  Load("<obj name='a' area='0 0 100 100' drag='1'/>");
  Attach("a", "top");
  auto note = [this] { log_ += "!"; };
  Set("a",
      {.event_mdown = [] { SwitchLevel("menu"); }, .event_mup = note, .event_mleave = note, .event_startdrag = note});
  Animate("a", Key::alp, {{0, 1}}, note);
  PointerPress({50, 50});
  PointerRelease({50, 50});
  PointerMove({500, 500});
  Tick(0.1);
  EXPECT_EQ(log_, "");
  EXPECT_FALSE(Exists("a"));
}

TEST_F(Scene, TheLastAttachedIsInFront) {
  Load("<obj name='room'><obj name='a'/><obj name='b'/><obj name='c' pos_z='1'/></obj>");
  auto order = [] {
    std::string names;
    for (auto& child : Children("room")) names += child;
    return names;
  };
  Set("a", {.pos_z = 5});
  EXPECT_EQ(order(), "bca");
  Set("a", {.pos_z = 0});
  EXPECT_EQ(order(), "abc");
  Attach("a", "room");
  EXPECT_EQ(order(), "bac");
  Copy("room", "_2", "room");
  Copy("room", "_2", "room");  // the first copy hangs below what is copied
  EXPECT_EQ(order(), "baroom_2c");
  EXPECT_EQ(Children("room_2"), (std::vector<std::string>{"b_2", "a_2", "c_2"}));
}

TEST_F(Scene, ACopyIsMadeOfWhatIsLeftAndOnlyWhileItIsThere) {
  for (std::string gone : {"a", "a_2"}) {
    Load("<obj name='a'><obj name='b'/></obj>");
    Copy("b", "_2");
    std::shared_ptr<void> waits(nullptr, [gone](void*) { Delete(gone); });
    Animate("b_2", Key::alp, {{1, 1}}, [waits] {});
    waits.reset();
    Copy("a", "_2", "top");  // the older b_2 goes, and with it who waits
    EXPECT_EQ(Exists("a"), gone != "a");
    EXPECT_EQ(Exists("a_2"), gone != "a_2");
  }
}

TEST_F(Scene, ADropHitsWhatIsVisibleAndOpen) {
  Load(
      "<scene><obj name='thing' area='-10 -10 20 20'/><obj name='holder'><obj name='place' area='0 0 50 50' "
      "input='0'/></obj></scene>");
  Attach("holder", "top");
  EXPECT_TRUE(DropTest("thing", "place")) << "the target's own input and whatever the thing is don't matter";
  EXPECT_FALSE(DropTest("thing", "place", "thing"));
  Set("holder", {.input = false});
  EXPECT_FALSE(DropTest("thing", "place"));
  Set("holder", {.input = true});
  Set("thing", {.pos_x = 70});
  EXPECT_FALSE(DropTest("thing", "place"));
}

TEST_F(Scene, AMissingPictureIsAPlainSquare) {
  Create(Kind::spr, "a", "top");
  Set("a", {.res = "assets/nowhere/nothing"});
  EXPECT_EQ(DrawSize("a"), (Size{64, 64}));
}
}  // namespace
