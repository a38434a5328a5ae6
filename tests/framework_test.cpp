// The framework on a level of its own: two rooms that only tell when they are called, and what is on the disk then.
#include <fstream>

#include "platform/data/json_file.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/interface/widget.hpp"
#include "shared/profile.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/start_options.hpp"
#include "shared/zones.hpp"
#include "tests/game.hpp"

namespace {
using Calls = std::vector<std::string>;
Calls calls;
std::function<void()> on_open;  // what the next room does when it has just opened

std::string StoredRoom() {
  const Value save = ReadJsonFile("save-1").value;
  return save["root"]["progress"]["std"]["common"]["currentroom"].Text("none");
}

template <char letter>
class TellingRoom : public Room {
 public:
  TellingRoom() {
    Create(Kind::obj, Root());
    for (auto& zone : {Zone("1"), Zone("2")}) Create(Kind::obj, zone);
  }
  void Init() override {
    for (auto& zone : {Zone("1"), Zone("2")})
      DefineZone(zone, {.PreOpen = [=] { calls.push_back(zone + " PreOpen"); },
                        .Open = [=] { calls.push_back(zone + " Open"); },
                        .PreClose = [=] { calls.push_back(zone + " PreClose"); },
                        .Close = [=] { calls.push_back(zone + " Close"); }});
    for (std::string event : {"get_one", "get_two"})
      for (std::string scope : {std::string(INSTANT), Root(), Zone("1")})
        AddSubscriber(
            event, [=] { calls.push_back(event + " in " + scope + (IsInSubRoom() ? ", zoomed" : "")); }, scope);
  }
  void Load() override { Tell("Load"); }
  void PreOpen() override { Tell("PreOpen"); }
  void Open() override {
    Tell("Open");
    if (auto then = std::exchange(on_open, {})) then();
  }
  void PreClose() override { Tell("PreClose"); }
  void Close() override { Tell("Close"); }

 private:
  static std::string Root() { return std::string("rm_") + letter; }
  static std::string Zone(const std::string& number) { return std::string("zz_") + letter + number; }
  static void Tell(const std::string& hook) { calls.push_back(Root() + " " + hook + ", stored " + StoredRoom()); }
};
const ModuleClass<TellingRoom<'a'>> room_a("levels/telling/rm_a/rm_a");
const ModuleClass<TellingRoom<'b'>> room_b("levels/telling/rm_b/rm_b");

const LevelModule level("telling", [](std::string_view parameter) {
  WidgetAdd(InterfaceWidget_Lock);
  WidgetAdd(InterfaceWidget_FrameSubroom);
  SetCheaterKeyF(5, "telling", "get_two", "rm_b");
  SetCheaterKeyF(6, "telling", "", "rm_a");
  LevelLoad({.level = "telling",
             .progress_type = "std",
             .start_room = "rm_a",
             .room_names = {"rm_a", "rm_b"},
             .progress = {{"get_one", "rm_a"}, {"get_two", "rm_b"}}},
            parameter);
});

class Framework : public Game {
 protected:
  // What was called since the last question.
  static Calls Called(double seconds = 0) {
    LetTimePass(seconds);
    return std::exchange(calls, {});
  }
  static Value& Saved() { return Root()["progress"]["std"]; }
  static bool InputIsHeld() { return Exists("obj_int_lock_subroom") && Get("obj_int_lock_subroom").input; }
};

TEST_F(Framework, StoresBetweenTwoRooms) {
  Called();
  Start("telling");
  EXPECT_EQ(Called(), (Calls{"rm_a Load, stored none", "rm_b Load, stored none", "rm_a PreOpen, stored rm_a",
                             "rm_a Open, stored rm_a"}));
  SetEventDone("get_one");
  CallEventHandler("get_one");
  EXPECT_EQ(Called(), (Calls{"get_one in instant", "get_one in rm_a", "get_one in instant"}));
  GotoRoom("rm_b");
  EXPECT_EQ(Called(), (Calls{"get_one in rm_b", "rm_a PreClose, stored rm_a"}));
  EXPECT_EQ(GetPrevRoom(), "rm_a");
  EXPECT_EQ(Called(0.26), (Calls{"rm_a Close, stored rm_a", "rm_b PreOpen, stored rm_b"}));
  EXPECT_EQ(Called(0.25), (Calls{"rm_b Open, stored rm_b"}));
  GotoRoom("rm_a", true);
  EXPECT_EQ(Called(1).size(), 4u);
  GotoRoom("rm_nowhere");
  EXPECT_EQ(Called(1), Calls{}) << "no way into the dark";
  EXPECT_EQ(GetCurrentRoom(), "rm_a");
  EXPECT_EQ(StoredRoom(), "rm_b") << "where the chapter resumes";
}

TEST_F(Framework, ARoomMayLeadOnAsSoonAsItOpens) {
  Start("telling");
  on_open = [] { GotoRoom("rm_a"); };
  GotoRoom("rm_b");
  LetTimePass(1.1);
  EXPECT_EQ(GetCurrentRoom(), "rm_a");
  EXPECT_TRUE(Get("rm_a").input);
  on_open = [] { GotoSubRoom("zz_b1"); };
  GotoRoom("rm_b");
  LetTimePass(1.1);
  EXPECT_TRUE(Get("zz_b1").input);
  EXPECT_FALSE(Get("rm_b").active || Get("rm_b").input) << "it lies under its zone";
}

TEST_F(Framework, ReplaysWhatWasDoneInTheOrderOfTheStory) {
  Start("telling");
  SetEventDone("get_two");
  SetEventStart("get_one");
  Called();
  Restart();
  EXPECT_EQ(Called(), (Calls{"get_one in instant", "get_one in instant", "get_two in instant", "get_two in instant",
                             "rm_a Load, stored rm_a", "rm_b Load, stored rm_a", "get_one in rm_a", "get_two in rm_a",
                             "rm_a PreOpen, stored rm_a", "rm_a Open, stored rm_a"}));
  GotoSubRoom("zz_a1");
  EXPECT_EQ(Called(), (Calls{"get_one in zz_a1, zoomed", "get_two in zz_a1, zoomed", "zz_a1 PreOpen"}));
}

TEST_F(Framework, WhatASaveDoesntKnowHasHappenedWhereItHasLedOn) {
  Start("levelext", "get_lens");
  SetEventDone("clk_lens");  // the old lens is out before the new one is there
  for (auto unknown : {"get_pieceofeye1", "use_pieceofeye2", "get_turningknob"}) ProgressTable().Erase(unknown);
  Restart();
  EXPECT_TRUE(IsEventDone("get_pieceofeye1") && IsEventDone("use_pieceofeye2"));
  EXPECT_FALSE(IsEventDone("get_lens") || IsEventDone("get_turningknob"));
}

TEST_F(Framework, ZonesCloseFromTheTopHoweverFastOneAsks) {
  Start("telling");
  auto is_at_rest = [] { return !InputIsHeld() && !ZoneIsMoving() && Get("rm_a").input && Get("rm_a").active; };
  auto open_both = [] {
    GotoSubRoom("zz_a1");
    LetTimePass(1);
    GotoSubRoom("zz_a2");
    LetTimePass(1);
    Called();
  };
  struct {
    const char* what;
    std::function<void()> asks;
    Calls at_once, later;
  } const CASES[] = {
      {"twice in one moment",
       [] { CloseSubRoom(), CloseSubRoom(); },
       {"zz_a2 PreClose", "zz_a1 PreClose"},
       {"zz_a2 Close", "zz_a1 Close"}},
      {"all", CloseSubRoomAll, {"zz_a2 PreClose", "zz_a1 PreClose"}, {"zz_a2 Close", "zz_a1 Close"}},
      {"once too often",
       [] { CloseSubRoomAll(), CloseSubRoom(); },
       {"zz_a2 PreClose", "zz_a1 PreClose"},
       {"zz_a2 Close", "zz_a1 Close"}},
      {"one that is open already",
       [] { GotoSubRoom("zz_a1"), CloseSubRoomAll(); },
       {"zz_a2 PreClose", "zz_a1 PreClose"},
       {"zz_a2 Close", "zz_a1 Close"}},
  };
  for (auto& c : CASES) {
    SCOPED_TRACE(c.what);
    open_both();
    EXPECT_EQ(Play({"zones"}), "zz_a1 zz_a2");
    EXPECT_FALSE(InputIsHeld());
    c.asks();
    EXPECT_EQ(Called(), c.at_once);
    EXPECT_FALSE(IsInSubRoom());
    EXPECT_TRUE(InputIsHeld());
    EXPECT_EQ(Called(0.51), c.later);
    EXPECT_TRUE(is_at_rest());
    EXPECT_EQ(Get("spr_subroom_black_screen").alp, 0);
  }
  // Cut short on the way in, and called back on the way out.
  GotoSubRoom("zz_a1");
  LetTimePass(0.2);
  CloseSubRoom();
  LetTimePass(0.2);
  GotoSubRoom("zz_a1");
  EXPECT_EQ(Called(0.6), (Calls{"zz_a1 PreOpen", "zz_a1 PreClose", "zz_a1 Close", "zz_a1 PreOpen", "zz_a1 Open"}));
  EXPECT_FALSE(InputIsHeld());
  // From one to the next: the old frame goes, the new one stays.
  CloseSubRoom();
  GotoSubRoom("zz_b2");
  LetTimePass(0.6);
  EXPECT_TRUE(Exists("int_frame_subroom_zz_b2"));
  EXPECT_FALSE(Exists("int_frame_subroom_zz_a1"));
  EXPECT_NEAR(Get("spr_subroom_black_screen").alp, 0.8, 1e-6);
  EXPECT_FALSE(Get("rm_a").input);
  // Two at once.
  GotoSubRoom("zz_a2");
  GotoSubRoom("zz_b1");
  LetTimePass(0.6);
  EXPECT_TRUE(Get("zz_a2").input && Get("zz_b1").input);
  CloseSubRoomAll();
  LetTimePass(0.6);
  EXPECT_TRUE(is_at_rest());
}

TEST_F(Framework, ForgetsOnlyWhatCameAfterTheLastStore) {
  struct {
    const char* end;
    std::function<void()> leave;
    bool kept;
  } const CASES[] = {
      {"quit", CloseApplication, true},
      {"abort", AbortApplication, false},
      {"abort after a change of rooms", [] { GotoRoom("rm_b"), LetTimePass(0.3), AbortApplication(); }, true},
      {"abort in another level", [] { LevelSwitch("telling"), LetTimePass(0.1), AbortApplication(); }, true},
      {"quit while the level changes", [] { LevelSwitch("telling"), CloseApplication(); }, true},
  };
  for (auto& c : CASES) {
    SCOPED_TRACE(c.end);
    StartAnew("telling");
    SetEventDone("get_one");
    c.leave();
    Start("telling", "", "");
    EXPECT_EQ(IsEventDone("get_one"), c.kept);
  }
}

TEST_F(Framework, PutsASaveRight) {
  struct {
    const char* what;
    std::function<void()> spoil;
    const char* room;
  } const CASES[] = {
      {"nothing", [] {}, "rm_b"},
      {"a room of another game", [] { Saved()["common"]["currentroom"] = "rm_moon"; }, "rm_a"},
      {"fields that are missing", [] { Root().Erase("gamemode_custom"), Root().Erase("achievements"); }, "rm_b"},
      {"a text where the progress was", [] { Root()["progress"] = "none"; }, "rm_a"},
  };
  for (auto& c : CASES) {
    SCOPED_TRACE(c.what);
    StartAnew("telling");
    GotoRoom("rm_b");
    LetTimePass(1);
    c.spoil();
    StoreRoot();
    AbortApplication();
    Start("telling", "", "");
    EXPECT_EQ(GetCurrentRoom(), c.room);
    EXPECT_EQ(Play({"root gamemode_custom.hint"}), "true");
    EXPECT_EQ(Play({"root achievements.count.win_ho"}), "0");
    EXPECT_EQ(Play({"root progress.ext.common.chapter"}), "\"levelext\"");
  }
  // The present task was once the same in all stories.
  Root()["task_current"] = "fix_boat";
  StoreRoot();
  AbortApplication();
  Start("telling", "", "");
  EXPECT_EQ(Play({"root progress.std.common.task_current", "root task_current"}), "absent");
  EXPECT_EQ(Play({"root progress.std.common.task_current"}), "\"fix_boat\"");
  // A chapter that isn't there: the story goes on in its first one.
  Saved()["common"]["chapter"] = "level99";
  CloseApplication();
  Start("");
  EXPECT_EQ(Play({"root progress.std.common.chapter"}), "\"level1\"");
  // Neither the newest nor the one before can be read: they are kept, and the player begins anew.
  for (auto* file : {"save-1.json", "save-1.before.json"}) std::ofstream(folder_ / file) << "{";
  AbortApplication();
  Start("telling", "", "hardcore");
  EXPECT_EQ(Play({"root gamemode"}), "2");
  EXPECT_EQ(GetCurrentRoom(), "rm_a");
  EXPECT_TRUE(std::filesystem::exists(folder_ / "save-1.json.damaged-1"));
  EXPECT_TRUE(std::filesystem::exists(folder_ / "save-1.before.json.damaged-1"));
}

TEST_F(Framework, ANewPlayerAndANewStoryBeginWithNothing) {
  const std::string NEW =
      R"({"common":{"chapter":"level1","diary":{"current":0,"max":0,"pages":[]},"gamestart":false,"gamewin":)";
  Start("telling");
  Saved()["common"]["gamewin"] = true;
  Root()["see_tutorial"] = Value::Record();
  Root()["achievements"]["count"]["hard_mode"] = Value::List{2};
  ProgressReset("ext", true);
  EXPECT_EQ(Play({"root achievements.count.hard_mode"}), "[2]");
  ProgressReset("std", true);
  EXPECT_EQ(Play({"root progress.std"}), NEW + "true,\"hinttimer\":0}}") << "that it was won stays";
  EXPECT_EQ(Play({"root achievements.count.hard_mode"}), "[]");
  EXPECT_EQ(Play({"root see_tutorial"}), "absent");

  ProfileInit();
  EXPECT_EQ(Play({"root progress.std"}), NEW + "false,\"hinttimer\":0}}");
  CloseApplication();
  Start("telling", "", "");
  EXPECT_EQ(Play({"root progress.std.get_one.done"}), "0") << "a root of nobody is not stored";
}

TEST_F(Framework, BeginningInTheMiddleSparesThePlayersGame) {
  Variable home("XDG_DATA_HOME", folder_);
  auto start = [](const char* from) {
    SetDataFolder("");
    SetConfig("start.level", "telling");
    SetConfig("start.from", from);
    StartEngine({});
    std::string first_event = Command("event get_one");
    CloseApplication();
    StopEngine();
    return first_event;
  };
  EXPECT_EQ(start(""), "ok open");
  EXPECT_EQ(start("get_two"), "ok done");
  EXPECT_EQ(start(""), "ok open");
}

TEST_F(Framework, AWrongStartOptionIsToldInPlainWords) {
  const struct {
    const char *level, *from, *mode, *message;
  } CASES[] = {
      {"telling", "get_three", "", "--from get_three: this chapter has no such event"},
      {"", "get_two", "", "--from get_two needs --level"},
      {"telling", "", "easy", "--mode takes casual, .*, not 'easy'"},
  };
  for (auto& c : CASES) EXPECT_EXIT(Start(c.level, c.from, c.mode), testing::ExitedWithCode(2), c.message) << c.message;
  Start("tellign");
  EXPECT_TRUE(IsInMenu()) << "a chapter that isn't there";
}

TEST_F(Framework, BeginsWhereOneAsks) {
  auto state = [this] {
    return Play({"event get_one"}) + " " + Play({"event get_two"}) + " " + GetCurrentRoom() + " " +
           Play({"root gamemode"});
  };
  Start("telling", "get_two", "hardcore");
  EXPECT_EQ(Profiles(), Calls{"PLAYER"});
  EXPECT_EQ(state(), "done open rm_b 2");
  SetEventDone("get_two");
  Restart();
  EXPECT_EQ(state(), "done done rm_b 2") << "without options it goes on";
  CloseApplication();
  Start("telling", "get_one", "custom");
  EXPECT_EQ(Profiles(), Calls{"PLAYER"});
  EXPECT_EQ(state(), "open open rm_a 3");
  EXPECT_EQ(Play({"root progress.std.get_one"}), R"({"done":0,"start":0})");

  KeyPress(KEY_F5);
  LetTimePass(1);
  EXPECT_EQ(state(), "open open rm_a 3") << "no debug keys for players";
  Configure("cheats", "1");
  Create(Kind::ted, "ted_name", "zv_interface_internal");
  FocusTextField("ted_name");
  KeyPress(KEY_F5);
  LetTimePass(1);
  EXPECT_EQ(state(), "open open rm_a 3") << "a name is being typed";
  FocusTextField("");
  KeyPress(KEY_F5);
  LetTimePass(1);
  EXPECT_EQ(state(), "done open rm_b 3");
  KeyPress(KEY_F7);
  KeyPress(KEY_F6);
  LetTimePass(1);
  EXPECT_EQ(state(), "open open rm_a 3");
}
}  // namespace
