// What the walk through the chapter leaves out on the shore: breaks in odd places, and wrong tries.
#include "levels/common/help/tutorial.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using Shore = Game;

TEST_F(Shore, HasEveryObjectThatItsRowsSpeakOf) {
  Start("level1", "get_collect2_obj_8");  // the story is over: every row has changed the scene
  for (auto& object : Children("room_hub"))
    if (object.starts_with("zz_")) CallRoomEventHandlers(object);
  EXPECT_EQ(Command("missing"), "ok");
}

TEST_F(Shore, TellsItsIntroUntilItWasSeen) {
  Start("level1", "", "advanced");
  Play({"wait 10"});
  Restart();
  EXPECT_TRUE(Get("vid_shore_intro").playing);
  Play({"wait 40"});
  EXPECT_TRUE(IsEventDone("see_intro"));
  Play({"press obj_shore_clk_oldkidnapper_pers", "wait 1", "press obj_int_dialog_video_skip", "wait 1"});
  EXPECT_EQ(Get("rm_shore").scale_x, 1);
  EXPECT_TRUE(Get("obj_shore_gates").visible);
  EXPECT_FALSE(Exists("anm_shore_oldkidnapper"));
}

TEST_F(Shore, AsksANewPlayerWhetherHeWantsTipsWhenHePutsHisFirstTaskAway) {
  Start("level1", "see_oldkidnapper", "casual");
  Calmly({"press obj_shore_clk_oldkidnapper_pers", "press obj_int_dialog_task"});
  EXPECT_EQ(Get("txt_int_tutorial").text, "str_tutorial_page_1");
  EXPECT_TRUE(Get("int_tutorial_impl").visible);
}

TEST_F(Shore, GivesTheTipForTheNetOnlyWhileThereIsOne) {
  for (std::string next : {"use_fishnet", "use_fish"}) {
    StartAnew("level1", next);
    Calmly({"press gzz_shore_shipwreck"});
    EXPECT_EQ(Get("int_tutorial_impl").visible, next == "use_fishnet") << next;
  }
}

TEST_F(Shore, TheScytheIsTakenByTheEmptyMiddleOfItsSlot) {
  Start("level1", "use_scythe", "advanced");
  Calmly({"press gzz_shore_thicket"});
  Point at = PositionIn("inv_scythe", "zv_interface_internal");
  Play({"hold " + std::to_string(at.x) + " " + std::to_string(at.y), "wait 1", "move 560 380", "release", "wait 6"});
  EXPECT_TRUE(IsEventDone("use_scythe"));
}

TEST_F(Shore, APressPutsATipAwayAndDoesNothingElse) {
  Start("level1", "get_mainmap", "casual");
  auto press_over = [&](const std::string& name) {
    Point at = PositionIn(name, {0, 25}, "zv_interface_internal");  // below the cord that the anchor hangs on
    Calmly({"press " + std::to_string(at.x) + " " + std::to_string(at.y)});
    EXPECT_FALSE(Get("int_tutorial_impl").visible);
  };
  Calmly({"press gzz_shore_thicket"});
  press_over("spr_thicket_anchorsymbol");
  EXPECT_FALSE(IsEventDone("get_anchorsymbol")) << "though an arrow points there";
}

TEST_F(Shore, WhatSaysNothingToAPressHasANameUnderThePointer) {
  Start("level1", "use_fishnet", "advanced");
  Calmly({"press gzz_shore_shipwreck", "hover obj_shipwreck_use_fishnet"});
  EXPECT_EQ(Get("txt_int_popup").text, "pop_shipwreck_use_fishnet");
  EXPECT_TRUE(Get("obj_int_popup_impl").visible);
  Calmly({"move 240 300"});
  EXPECT_FALSE(Get("obj_int_popup_impl").visible);
}

TEST_F(Shore, ThePelicanNodsOnAfterItsRefusal) {
  Start("level1", "use_fish", "advanced");
  Play({"press gzz_shore_pelican", "wait 2", "press obj_pelican_use_fish", "wait 12"});
  EXPECT_TRUE(Get("anm_pelican_pelican_idle").playing);
}

TEST_F(Shore, AsksOnceWhetherTheKittenComesAlong) {
  for (bool yes : {true, false}) {
    StartAnew("level1", "get_key", "advanced");
    Calmly({"press gzz_shore_shipwreck", "press spr_shipwreck_pet"});
    EXPECT_TRUE(IsInBar("inv_key"));
    Play({"key 166", "wait 1"});  // the back key is no answer
    Play({std::string("press dialog_common_button_") + (yes ? "left" : "right"), "wait 3"});
    EXPECT_EQ(TutorialIsShown("tutorial_page_14"), !yes);
    EXPECT_EQ(Command("press spr_shipwreck_pet") == "ok", !yes);
    EXPECT_FALSE(WindowIsShown());
    EXPECT_EQ(Exists("anm_shore_cat"), !yes);
    Restart(yes);                           // what was answered is kept, even when the light goes out
    EXPECT_FALSE(Exists("anm_shore_cat"));  // unwanted, it has slipped away
    EXPECT_EQ(IsEventDone("see_pet_hide"), !yes);
    Calmly({"press gzz_shore_shipwreck"});
    EXPECT_FALSE(Exists("spr_shipwreck_pet"));
  }
}

TEST_F(Shore, LetsThePuzzleBeSolvedWithABreak) {
  Start("level1", "win_shipwreck", "advanced");
  auto turn = [&](int part, int times) {
    for (int i = 0; i < times; ++i) Play({"press obj_shipwreck_part_" + std::to_string(part), "wait 0.4"});
  };
  Calmly({"press gzz_shore_shipwreck"});
  for (int wrong = 1; wrong <= 4; ++wrong) {
    for (int part = 1; part <= 4; ++part) turn(part, (part <= 2 ? 3 : 1) - (part == wrong));
    Calmly({"press obj_shipwreck_button"});
    ASSERT_EQ(Command("root progress.std.win_shipwreck.state"), "ok [0,0,0,0]") << "one turn short at part " << wrong;
  }
  EXPECT_EQ(Get("obj_shipwreck_part_1").ang, 0);
  EventRecord("win_shipwreck")["state"] = Value::List{2};  // a damaged save starts it anew
  Restart();
  Calmly({"press gzz_shore_shipwreck"});
  turn(1, 3);
  turn(2, 3);
  Restart();
  Calmly({"press gzz_shore_shipwreck"});
  turn(3, 1);
  turn(4, 1);
  Calmly({"press obj_shipwreck_button"});
  EXPECT_TRUE(IsEventDone("win_shipwreck"));
  EXPECT_EQ(Play({"zones"}), "zz_shipwreck");
  EXPECT_FALSE(Exists("obj_shipwreck_mg"));
}

const Solution shipwreck("win_shipwreck", Presses("obj_shipwreck_", {"part_1", "part_1", "part_1", "part_2", "part_2",
                                                                     "part_2", "part_3", "part_4", "button"}));
}  // namespace
