// What lies over the rooms: words, windows, cut-scenes and toasts, on a level that has nothing else.
#include "shared/interface/overlays.hpp"
#include "interface/int_popup/int_popup.hpp"
#include "levels/common/rooms/cut_scene.hpp"
#include "shared/chapter.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/rooms.hpp"
#include "tests/game.hpp"

namespace {
const LevelModule overlays("overlays", [](std::string_view) { WidgetsAdd(ChapterWidgets()); });

class Overlays : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("overlays");
  }
  static void MakeWindow(const std::string& name) {
    Create(Kind::obj, name);
    Set(name,
        {.inputrect_init = true, .inputrect_x = -200, .inputrect_y = -100, .inputrect_w = 400, .inputrect_h = 200});
  }
};

// What lies over the things of a room goes at a press on it.
TEST_F(Overlays, NothingCoversARoomForGood) {
  struct {
    std::string panel;
    std::function<void()> show;
    Point press;
  } cases[] = {
      {"obj_int_dialog_impl", [] { DialogShow("words"); }, {512, 384}},
      {"int_tutorial_impl",
       [] {
         TutorialShow("words", false, {512, 300});
       },
       {512, 300}},
      {"obj_int_dialog_hint_impl", [] { DialogHintShow("rm_shore"); }, {300, 384}},
      {"obj_int_dialog_ho_impl", [] { DialogHoShow("ho_attic"); }, {100, 100}},
      {"obj_int_button_collectibles2", [] { ShowCoin(3); }, {919 + 171, 290}},
  };
  for (auto& [panel, show, press] : cases) {
    show();
    LetTimePass(1.3);
    EXPECT_TRUE(Get(panel).visible) << panel;
    PointerPress(press);
    PointerRelease(press);
    LetTimePass(0.7);
    EXPECT_FALSE(Get(panel).visible) << panel;
  }
}

TEST_F(Overlays, NextThoughtsAndFilmsWaitUntilTheThoughtWasRead) {
  const std::string THOUGHT(28, 'a');  // two seconds' reading
  struct {
    std::function<void()> begins;
    std::function<bool()> has_begun;
  } const NEXT[] = {
      {[] { BBTShow("next"); }, [] { return Get("txt_int_blackbartext").text == "next"; }},
      {[] { Watch({.film = "vid_stage"}); }, [] { return GetDialogVideoActive().has_value(); }},
  };
  Create(Kind::vid, "vid_stage", "zv_level_internal");
  Set("vid_stage", {.res = "assets/levels/level1/rm_shore/vid_shipwreck_fish_add"});
  for (auto& next : NEXT)
    for (bool impatient : {false, true}) {
      BBTShow(THOUGHT);
      LetTimePass(0.1);
      Lock(true);
      next.begins();
      LetTimePass(1);
      if (impatient) Play({"press obj_int_blackbartext_transpanent"});
      LetTimePass(1);
      EXPECT_EQ(next.has_begun(), impatient);
      LetTimePass(1);
      EXPECT_TRUE(next.has_begun());
      BBTHide();
      DialogVideoHide();
      LetTimePass(1);
    }
}

TEST_F(Overlays, NobodyOpensALockThatAnotherOneHolds) {
  auto held = [] { return ReachedObject({512, 384}).starts_with("obj_int_lock"); };
  for (std::string name : {"", "named"}) {
    Locked outer(name);
    Locked(name).Open();
    CustomLock(false, name);
    EXPECT_TRUE(held());
    CustomLock(true, name);
    CustomLock(true, name);
    outer.Open();
    EXPECT_TRUE(held());
    CustomLock(false, name);
    EXPECT_FALSE(held());
  }
}

TEST_F(Overlays, APressUnderALockDoesNothingNeitherThenNorLater) {
  int pressed = 0;
  Create(Kind::obj, "piece", "zv_level_internal");
  Set("piece", {.inputrect_init = true, .inputrect_w = 50, .inputrect_h = 50, .event_mdown = [&] { ++pressed; }});
  for (std::string name : {"", "named"}) {
    double began = Now();
    Locked move(name);
    Play({"wait 1", "press 20 20", "wait 1"});
    EXPECT_NEAR(Now() - began, 2, 0.1) << "nor does it hurry anything";
    move.Open();
    LetTimePass(3);
  }
  EXPECT_EQ(pressed, 0);
  Play({"press 20 20"});
  EXPECT_EQ(pressed, 1);
}

TEST_F(Overlays, OnlyTheTopWindowIsLitAndPressable) {
  MakeWindow("wnd_dialog_under");
  MakeWindow("wnd_dialog_over");
  WindowShow("wnd_dialog_under");
  WindowShow("wnd_dialog_over");  // while the first one is still growing
  LetTimePass(0.3);
  EXPECT_EQ(Get("wnd_dialog_under").color_g, 0.5);
  EXPECT_FALSE(Get("wnd_dialog_under").input);
  Play({"press wnd_dialog_over"});
  EXPECT_TRUE(CloseTopOverlay());
  LetTimePass(0.3);
  EXPECT_EQ(Parent("wnd_dialog_over"), "");
  EXPECT_EQ(Get("wnd_dialog_under").color_g, 1);
  Play({"press wnd_dialog_under"});
  WindowHide();
  LetTimePass(0.3);
  EXPECT_EQ(Parent("wnd_dialog_under"), "");
  EXPECT_FALSE(Get("spr_int_window_blackback").visible);
}

TEST_F(Overlays, ATaskNoteTakesEveryPressUntilItIsWrittenAndPutAway) {
  const std::string NOTE = "obj_int_dialog_task", HEADER = "txt_int_dialog_task_header";
  int went_on = 0;
  KeyTaskDone("into_hut", [&] { ++went_on; });
  LetTimePass(1);
  EXPECT_EQ(Get(HEADER).text, "str_dialog_task_header_done_task");
  KeyTaskAdd("fix_boat", [&] { ++went_on; });  // it takes the place of the one that still writes
  LetTimePass(1);
  EXPECT_EQ(Get(HEADER).text, "str_dialog_task_header_new_task");
  EXPECT_EQ(ReachedObject(PositionOnField("obj_int_button_menu")), NOTE);
  for (int after : {0, 2}) {
    EXPECT_TRUE(DialogTaskIsShown());
    Play({"press " + NOTE, "wait 1"});
    EXPECT_EQ(Get("txt_int_dialog_task_description").text, "str_dialog_task_fix_boat");
    EXPECT_EQ(went_on, after);
  }
  EXPECT_FALSE(DialogTaskIsShown());
  Play({"press obj_int_button_task", "wait 60"});
  EXPECT_TRUE(DialogTaskIsShown()) << "it stays";
}

TEST_F(Overlays, TheNewestIsClosedFirst) {
  DialogHintShow("rm_shore");
  DialogShow("str_hello");
  EXPECT_EQ(HideInt(), "int_dialog");
  EXPECT_EQ(HideInt(), "int_dialog_hint");
  EXPECT_EQ(HideInt(), "");
  LetTimePass(0.3);
  EXPECT_FALSE(Get("obj_int_dialog_hint_impl").visible);
}

TEST_F(Overlays, AMessageStaysUntilItIsPressed) {
  int pressed = 0;
  MakeWindow("thing");
  Attach("thing", "zv_level");
  Set("thing", {.event_mdown = [&] { ++pressed; }});
  DialogShow("hnt_not_ready");
  Play({"wait 60"});
  EXPECT_TRUE(Get("obj_int_dialog_impl").visible);
  Play({"press 100 50", "wait 0.5"});
  EXPECT_FALSE(Get("obj_int_dialog_impl").visible);
  EXPECT_EQ(pressed, 0);
}

TEST_F(Overlays, OnlyThePauseSignIsLeftWhenNothingMayBePressed) {
  InterfaceSetInput(false);
  EXPECT_NE(Command("press obj_int_button_menu"), "ok");
  Send("Command_Pause_Show");
  Play({"press obj_int_pause_pause"});
  Send("Command_Pause_Hide");
  InterfaceSetInput(true);
  LetTimePass(0.5);
  Play({"press obj_int_button_menu"});
}

TEST_F(Overlays, AWidgetIsBackWhenNobodyWantsItAway) {
  auto bar = [] {
    LetTimePass(1);
    return std::pair(Get("int_inventory").visible, Get("int_inventory").input);
  };
  DialogVideoWidgetsHide();
  ButtonInfoShow();
  WidgetSetInput(InterfaceWidget_Inventory, false, "list");
  DialogVideoWidgetsShow();
  EXPECT_EQ(bar(), std::pair(false, false));
  ButtonInfoHide();
  EXPECT_EQ(bar(), std::pair(true, false));
  WidgetSetInput(InterfaceWidget_Inventory, true, "list");
  EXPECT_EQ(bar(), std::pair(true, true));
}

TEST_F(Overlays, AWonSearchIsReportedOnce) {
  int reports = 0;
  Subscription hidden("Event_DialogHo_Hide", [&](const Value& m) { reports += m["ho_name"] == "ho_attic"; });
  DialogHoShow("ho_attic");
  for (int press = 0; press < 3; ++press) {
    PointerPress({512, 580});
    PointerRelease({512, 580});
    LetTimePass(0.1);
  }
  EXPECT_EQ(reports, 1);
}

// A window that closes and opens again in the same moment stays open.
TEST_F(Overlays, AWindowCanReplaceItself) {
  MakeWindow("wnd_box");
  WindowShow("wnd_box");
  LetTimePass(0.5);
  WindowHide();
  WindowShow("wnd_box");
  LetTimePass(1);
  Play({"press wnd_box"});
  EXPECT_TRUE(Get("spr_int_window_blackback").visible);
}

// A translation can be twice as long as the English text.
TEST_F(Overlays, LongTextsStayInsideTheirFrames) {
  std::string line;
  while (line.size() < 340) line += "Die Abendsonne steht seit elf Jahren still. ";
  DialogShow(line);
  TutorialShow(line.substr(0, 200));
  PopupShow("pop_" + line.substr(0, 44));
  BBTShow(line.substr(0, 280));
  DialogCharacterShow("nobody", {});
  DialogCharacterChangePhrase(line.substr(0, 290), 1);
  Set("txt_int_button_menu", {.text = "Hauptmenue und mehr"});
  FitLabels("int_button_menu");
  EXPECT_LE(DrawSize("txt_int_button_menu").w, Get("txt_int_button_menu").inputrect_w);
  LetTimePass(1);
  struct {
    std::string text, frame;
  } fits[] = {{"txt_int_dialog", "grd_int_dialog"},
              {"txt_int_tutorial", "grd_int_tutorial"},
              {"txt_int_popup", "grd_int_popup"},
              {"txt_int_blackbartext", "obj_int_blackbartext_transpanent"},
              {"txt_int_dialog_character", "spr_int_dialog_character_bot"}};
  for (auto& [text, frame] : fits) {
    Size words = DrawSize(text),
         room = Get(frame).inputrect_init ? Size{Get(frame).inputrect_w, Get(frame).inputrect_h} : DrawSize(frame);
    EXPECT_LT(words.w, room.w - 20) << text;
    EXPECT_LT(words.h, room.h - 10) << text;
  }
}

TEST_F(Overlays, ACutSceneIsSkippedOnceAndTheVideoGoesHome) {
  Create(Kind::obj, "rm_stage", "zv_level_internal");
  Create(Kind::obj, "vid_stage", "rm_stage");
  int skips = 0;
  DialogVideoShow("vid_stage", true, [&] {
    ++skips;
    DialogVideoHide();
  });
  EXPECT_EQ(Parent("vid_stage"), "int_dialog_video");
  DialogVideoSubtitleShow("words");
  EXPECT_TRUE(Get("obj_int_dialog_video_skip").visible);
  EXPECT_NE(Command("press obj_int_dialog_video_skip"), "ok") << "it is still fading in";
  Play({"wait 2", "press 100 300"});
  EXPECT_EQ(skips, 0);
  for (auto* click : {"first", "second"}) {
    Command("press obj_int_dialog_video_skip");
    EXPECT_EQ(skips, 1) << click;
  }
  LetTimePass(0.4);
  EXPECT_EQ(skips, 1);
  EXPECT_EQ(Parent("vid_stage"), "rm_stage");
  EXPECT_FALSE(GetDialogVideoActive());
}

TEST_F(Overlays, PartsOfACutSceneFollowByThemselvesOrAtAPress) {
  for (std::string film : {"vid_parts_p1", "vid_parts_p2", "vid_parts_p3", "vid_next"}) {
    Create(Kind::vid, film);
    Set(film, {.res = "assets/levels/level1/rm_shore/vid_shipwreck_fish_add"});
  }
  int ends = 0;
  auto show = [&] {
    DialogVideoShow(
        "vid_parts", true, [&] { ++ends, DialogVideoHide(); }, 0, 3);
  };
  show();
  LetTimePass(0.5);
  Play({"press obj_int_dialog_video_input"});
  EXPECT_EQ(Parent("vid_parts_p1"), "");
  EXPECT_EQ(Parent("vid_parts_p2"), "int_dialog_video");
  DialogWindowShow("options", "game");
  LetTimePass(30);
  EXPECT_EQ(Parent("vid_parts_p2"), "int_dialog_video") << "it waits behind the options";
  CloseTopOverlay();
  LetTimePass(30);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(GetDialogVideoActive());

  show();
  Play({"wait 0.5", "press obj_int_dialog_video_input", "press obj_int_dialog_video_skip", "wait 0.5"});
  DialogVideoShow("vid_next", true);
  LetTimePass(30);
  EXPECT_EQ(GetDialogVideoActive(), "vid_next") << "what was pressed away leads nothing on";
}

TEST_F(Overlays, ATipThatIsForcedTakesThePlaceOfTheOther) {
  TutorialShow("first");
  for (std::string tip : {"second", "third"}) {  // the first one is still coming, the second stands
    LetTimePass(tip == "second" ? 0.1 : 1);
    TutorialShow(tip, false, {512, 300}, {}, true);
    LetTimePass(1);
    EXPECT_EQ(Get("txt_int_tutorial").text, tip);
    EXPECT_TRUE(Get("int_tutorial_impl").visible);
  }
}

TEST_F(Overlays, TheLevelRunsWhenNoReasonToPauseIsLeft) {
  Create(Kind::obj, "obj_in_room", "zv_level_internal");
  Animate("obj_in_room", Key::pos_x, {{0, 0}, {1, 100}});
  HoldLevel("options");
  HoldLevel("background");
  ReleaseLevel("background");
  LetTimePass(0.5);
  EXPECT_EQ(Get("obj_in_room").pos_x, 0);
  ReleaseLevel("options");
  LetTimePass(0.5);
  EXPECT_EQ(Get("obj_in_room").pos_x, 50);
}

TEST_F(Overlays, ATapShowsWhatAHoverWouldAndItGoesByItself) {
  MakeWindow("thing");
  Attach("thing", "zv_level");
  int pressed = 0;
  Set("thing", {.pos_x = 512, .pos_y = 300});
  Set("thing", {.event_mdown = [&] { ++pressed; }});
  Set("thing", {.event_menter = "*ShowPopUpHO('words')"});
  Handler("*InventoryPopupItem('thing')")();
  EXPECT_EQ(Play({"hover thing", "wait 1", "get obj_int_popup_impl.visible"}), "false");
  EXPECT_EQ(Play({"press thing", "wait 1.9", "get obj_int_popup_impl.visible"}), "true");
  EXPECT_EQ(Play({"wait 0.4", "get obj_int_popup_impl.visible"}), "false");
  EXPECT_EQ(pressed, 1);
}

TEST_F(Overlays, EachNameHasItsOwnTwoSeconds) {
  Play({"move 200 200"});
  PopupShow("pop_shore");
  LetTimePass(2.2);  // it would go while the next one is on its way
  PopupShow("pop_lighthouse");
  LetTimePass(2.2);
  EXPECT_TRUE(Get("obj_int_popup_impl").visible);
  EXPECT_EQ(Get("obj_int_popup_impl").pos_x, 512) << "wherever the pointer is";
  EXPECT_EQ(Get("txt_int_popup").text, "pop_lighthouse");
  LetTimePass(0.5);
  EXPECT_FALSE(Get("obj_int_popup_impl").visible);
}

TEST_F(Overlays, CountersRollOverTheTens) {
  ShowCoin(10);
  EXPECT_EQ(Get("txt_int_button_collectibles2_num_coins_unit").text, "9");
  LetTimePass(1.2);
  EXPECT_EQ(Get("txt_int_button_collectibles2_num_coins_unit").text, "0");
  EXPECT_EQ(Get("txt_int_button_collectibles2_num_coins_scores").text, "1");
}

std::map<std::string, Point> PlacesBelow(std::string_view object) {
  std::map<std::string, Point> places{{std::string(object), PositionOnField(object)}};
  for (auto& child : Children(object)) places.merge(PlacesBelow(child));
  return places;
}

// Widgets keep to their side of a wide screen, however often the player leaves and comes back.
TEST_F(Overlays, SwitchesBetweenMenuAndChapterChangeNothing) {
  for (bool wide : {true, false}) {
    Settings settings = GetSettings();
    settings.widescreen = wide;
    ChangeSettings(settings);
    std::map<std::string, Point> first;
    std::string subscriptions;
    for (int i = 0; i < 10; ++i) {
      LevelSwitch("menu", "game");
      LetTimePass(1);
      ASSERT_TRUE(IsInMenu());
      LevelSwitch("overlays");
      LetTimePass(0.2);
      auto places = PlacesBelow(WIDGET_LAYER);
      if (i == 0) first = places;
      if (i == 0) subscriptions = Play({"subscriptions"});
      EXPECT_EQ(places, first);
      EXPECT_EQ(Play({"subscriptions"}), subscriptions);
    }
    double side = wide ? 171 : 0;
    EXPECT_EQ(first["obj_int_dialog_video_skip"].x, 977 + side);
    EXPECT_EQ(first["obj_int_dialog_character_skip"].x, 938 + side);
    EXPECT_EQ(first["int_panel_notification_impl"].x, -side);
    EXPECT_EQ(first["int_button_collectibles"].x, -side);
    EXPECT_EQ(first["int_achievements"].x, 853 + side);
  }
  EXPECT_EQ(Get("int_popup").pos_z, 16);
  EXPECT_EQ(Get("int_tutorial").pos_z, 23);
}

TEST(PopupPlace, StaysOnTheScreen) {
  struct {
    Point pointer;
    double side;
    Point place;
  } cases[] = {
      {{5, 400}, 0, {120, 340}}, {{700, 10}, 0, {580, 70}}, {{50, 10}, 0, {202, 70}}, {{1190, 400}, 171, {1075, 340}}};
  for (auto& [pointer, side, place] : cases) EXPECT_EQ(PopupPlace(pointer, {200, 40}, side), place);
}
}  // namespace
