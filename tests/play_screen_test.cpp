// What the player has at hand all the time: hint and skip, map, guide, pet, the close-ups of items.
#include <utility>

#include "levels/common/help/map.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/rules.hpp"
#include "shared/zones.hpp"
#include "tests/game.hpp"
#include "tests/logged.hpp"
#include "tests/presses.hpp"

namespace {
using PlayScreen = Game;

// Each row skips one thing to watch while another follows. The item bar must not flash up in the
// gap, so its highest opacity over the whole stretch is what counts, not its state at the end.
TEST_F(PlayScreen, StaysAwayBetweenTwoThingsToWatch) {
  const struct {
    // A row that leaves `first` out gets an empty string, and then no press comes before the skip.
    std::string level, from, skip, first{};
  } CASES[] = {{"level1", "see_savior", "character"},
               {"level1", "see_brother", "character", "obj_thronehall_clk_brother_pers"},
               {"levelext", "see_introext", "video"},
               {"levelext", "see_calum", "character"},
               {"levelext", "see_hideandswim", "video", "grm_hutroom_ext_schooner"}};
  for (auto& test : CASES) {
    Start(test.level, test.from, "advanced");
    if (!test.first.empty()) Play({"wait 3", "press " + test.first});
    Play({"wait 5", "press obj_int_dialog_" + test.skip + "_skip"});
    double seen = 0;
    // Time passes in the loop's last clause, so the first reading is taken right after the skip,
    // before the clock moves. 120 frames of 1/60 second cover two seconds, and one frame with a
    // visible bar is enough to fail.
    for (int frame = 0; frame < 120; ++frame, LetTimePass(1 / 60.0)) seen = std::max(seen, Get("int_inventory").alp);
    EXPECT_EQ(seen, 0) << "after " << test.from;
    // Without this, an absent bar could also mean that nothing was playing at all.
    EXPECT_TRUE(GetDialogVideoActive());
  }
}

// The remaining share of the wait is kept, not the seconds. Casual waits 30 seconds, so 12 passed
// leave 18, a share of 18 / 30 = 0.6. Carried into advanced, the same share gives 36 seconds,
// which is 0.6 of 60.
TEST_F(PlayScreen, TheHintKeepsItsShareOfTheWait) {
  Start("level1", "get_anchorsymbol", "casual");
  ButtonHintSpend();
  LetTimePass(12);
  EXPECT_NEAR(TimerReading("tmr_int_button_hint_reload"), 18, 0.02);
  Play({"press obj_int_button_hint_button", "until get txt_int_dialog.text = hnt_not_ready 1"});
  EXPECT_NEAR(ButtonHintGetTime(), 0.6, 0.01);
  rules::ApplicationClose();
  // The mode changes between closing and entering again, so the restored share has to be measured
  // against the new mode's full wait.
  Root()["gamemode"] = static_cast<int>(ADVANCED);
  LevelSwitch("level1");
  LetTimePass(0.02);
  EXPECT_NEAR(TimerReading("tmr_int_button_hint_reload"), 36, 0.05);
}

TEST_F(PlayScreen, ADarkHintSaysWhy) {
  Start("level1", "get_anchorsymbol", "hardcore");
  // The press is aimed at a point on the field instead of at the button's name, so it goes to
  // whatever lies there.
  Point hint = PositionOnField("obj_int_button_hint_button");
  Play({"press " + NumberText(hint.x) + " " + NumberText(hint.y), "until get txt_int_dialog.text = hnt_hardcore 1"});
}

// Shares are held between 0 and 1: 7 gives the full 30 seconds and -1 gives none. Fractions are
// dropped: 0.01 of 30 is 0.3 and becomes 0. A configured 45 counts in full for advanced but by
// half for casual, where 22.5 becomes 22. The share 13 / 45.0 must come back as exactly 13, so a
// rounding error may not cost a second.
TEST_F(PlayScreen, ARechargeTakesWholeSeconds) {
  Start("level1", "get_anchorsymbol");
  struct {
    int mode;
    const char* configured;
    double share, seconds;
  } const CASES[] = {
      {CASUAL, "", 1, 30}, {CASUAL, "", 0.5, 15}, {CASUAL, "45", 1, 22},           {CASUAL, "", 0.01, 0},
      {CASUAL, "", 7, 30}, {CASUAL, "", -1, 0},   {ADVANCED, "45", 13 / 45.0, 13}, {CUSTOM, "", 1, 45},
  };
  // The last row alone uses this. Its configured time is empty, so its 45 seconds come from
  // `hint_value`.
  Root()["gamemode_custom"] = {{"hint", true}, {"hint_value", 45}};
  for (auto& c : CASES) {
    Root()["gamemode"] = c.mode;
    Configure("hint_time_casual", c.configured);
    ButtonHintReload(c.share);
    // The timer is read only while a wait is left; otherwise the row counts as 0 seconds. The
    // comparison is exact, since a recharge has to be a whole number.
    EXPECT_EQ(ButtonHintGetTime() > 0 ? TimerReading("tmr_int_button_hint_reload") : 0, c.seconds)
        << c.mode << " " << c.configured << " " << c.share;
    EXPECT_EQ(Get("obj_int_button_hint_static").visible, c.seconds == 0);
  }
}

TEST_F(PlayScreen, TheMapLeavesAPuzzleInsideAnItem) {
  Start("level1", "win_bag_mg");
  ShowDeployInv("inv_bag");
  // Waiting for the reset button proves that the puzzle inside the bag has really opened.
  // Otherwise the checks for vanished buttons would pass without anything having been closed.
  Play({"until get obj_int_button_reset_impl.visible = true 3", "wait 1", "press obj_int_button_map_button", "wait 1"});
  for (auto gone : {"obj_int_button_info_impl", "obj_int_button_reset_impl", "obj_int_button_skip_impl"})
    EXPECT_FALSE(Get(gone).visible) << gone;
  EXPECT_TRUE(Get("obj_int_button_hint_impl").visible);
  // A bar that is drawn but takes no press would leave the player stuck, so both flags are
  // checked.
  EXPECT_TRUE(Get("int_inventory").visible && Get("int_inventory").input);
}

TEST_F(PlayScreen, AnItemClosesWhatItsCrossBelongsToAndLeavesAButtonWithoutAWord) {
  Start("level1", "use_fish", "advanced");
  // An item dropped on a cross works like a press on it: here it closes the zone, and below it
  // closes the bag's close-up.
  Play({"press gzz_shore_shipwreck", "wait 1", "drag inv_fish obj_int_frame_subroom_button_zz_shipwreck", "wait 1"});
  EXPECT_FALSE(IsInSubRoom());
  Play({"press inv_bag", "wait 1", "drag inv_fish spr_int_deploy_inv_close", "wait 1"});
  EXPECT_EQ(GetCurrentInv(), "");
  // None of these buttons has a use for an item. The fish must end up in the bar again after the
  // last drop, with no line of text on the screen.
  for (std::string button : {"hint_button", "menu", "map_button", "guide", "task"})
    Play({"drag inv_fish obj_int_button_" + button, "wait 0.5"});
  EXPECT_TRUE(IsInBar("inv_fish"));
  EXPECT_EQ(Get("txt_int_blackbartext").text, "") << "nobody says that there is a better place for it";
}

// The first two points lie within the close-up's frame and must leave it open. The cross and the
// two points outside the frame close it.
TEST_F(PlayScreen, APressInsideTheFrameLeavesAnItemsCloseUpOpen) {
  Start("level1", "use_key", "advanced");
  struct {
    const char* pressed;
    bool closes;
  } const CASES[] = {
      {"160 90", false}, {"860 600", false}, {"spr_int_deploy_inv_close", true}, {"180 640", true}, {"80 300", true},
  };
  for (auto& c : CASES) {
    // The state carries over from row to row: after a row that closed the bag, it has to be opened
    // again, while after one that didn't, the same close-up is still there.
    if (GetCurrentInv().empty()) Play({"press inv_bag", "wait 1"});
    Play({std::string("press ") + c.pressed, "wait 1"});
    EXPECT_EQ(GetCurrentInv().empty(), c.closes) << c.pressed;
  }
}

// The first press on the lamp is spent on closing the bag, and so a second one is needed to open
// the lamp. The grotto was open before the bag, and it must not reappear either.
TEST_F(PlayScreen, APressOnAnotherItemClosesTheOpenOneAndOpensNothing) {
  Start("level1", "get_blackheart", "advanced");
  Play({"press gzz_shore_grotto", "wait 1", "press inv_bag", "wait 1", "press inv_lamp", "wait 2"});
  EXPECT_EQ(GetCurrentInvName(), "");
  EXPECT_FALSE(IsInSubRoom()) << "nor does the zone come back";
  EXPECT_TRUE(IsInBar("inv_blackheart") && IsInBar("inv_matches")) << "it hands over what it holds";
  Play({"press inv_lamp", "wait 1"});
  EXPECT_EQ(GetCurrentInv(), "deploy_inv_lamp");
}

TEST_F(PlayScreen, AUsedUpZoneClosesBehindTheInnerOne) {
  Start("levelext", "opn_telescope");
  EnterZone("zz_telescope");
  Play({"wait 1", "press gzz_telescope_telescope2", "wait 1"});
  // The outer zone is told to close while the inner one lies over it. It stays in the list until
  // the inner one is left, and then both go at once.
  StepBackFrom("zz_telescope");
  EXPECT_EQ(Play({"wait 2", "zones"}), "zz_telescope zz_telescope2") << "he is still looking";
  Play({"press obj_int_frame_subroom_button_zz_telescope2", "wait 2"});
  EXPECT_FALSE(IsInSubRoom());
}

TEST_F(PlayScreen, ThePetOpensAZoneAndStaysInHand) {
  Start("level1", "get_anchorsymbol");
  PetSetStyle("normal");
  PetInput(true);
  bool helped = false;
  // The answer tells whether the pet had something to do. The first drop opens the grotto and asks
  // to keep the pet in hand, so that the next press can use it inside. The test for an open zone
  // keeps the gate from being used again from within.
  PetFuncUse([&] {
    if (DropTest(PET_USE_OBJ, "gzz_shore_grotto") && !IsInSubRoom()) {
      GotoSubRoom("zz_grotto");
      PetDoNotDrop();
      return true;
    }
    // The assignment serves twice: its value is the answer to the game, and `helped` keeps it for
    // the check below. A later drop overwrites it.
    return helped = DropTest(PET_USE_OBJ, "zz_grotto");
  });
  Play({"press obj_cat_clk_normal"});  // a short press picks it up, as an item
  EXPECT_EQ(DraggedObject(), PET_USE_OBJ);
  // A press where the pet has nothing to do ends the carrying, and the pet is no longer held.
  Play({"press 900 300", "wait 2"});  // nothing to do there
  EXPECT_EQ(DraggedObject(), "");
  Play({"drag obj_cat_clk_normal gzz_shore_grotto", "until zones = zz_grotto 2"});
  EXPECT_EQ(DraggedObject(), PET_USE_OBJ);
  Play({"wait 1", "press 512 364"});
  EXPECT_TRUE(helped);
  EXPECT_EQ(DraggedObject(), "");
  // While the pet signals, a press on it must not leave it in hand as the short press above did.
  PetSignal();
  Play({"wait 0.5", "press obj_int_pet_input_dummy", "wait 5"});
  EXPECT_EQ(DraggedObject(), "");
}

TEST_F(PlayScreen, TwoPetsChangePlacesAndAPressCanBeLent) {
  Start("level1", "get_anchorsymbol", "advanced");
  PetAdd("cat", "normal");
  // The handler is looked up by the text that names it and then called at once. The cat moves to
  // the second place before the falcon is added.
  Handler("*int_pet.SwapSlots()")();
  PetAdd("falcon", "normal");
  EXPECT_EQ(Parent("obj_int_pet_cat"), "obj_int_pet_2");
  int signals = 0, presses = 0;
  // The listener is set twice, yet one press must count one signal: the second setting may not add
  // to the first.
  for (int twice = 0; twice < 2; ++twice) PetDisturbed([&] { ++signals; });
  SetCustomFunc("falcon", "normal", [&] { ++presses; });
  Play({"wait 2", "press obj_falcon_clk_normal"});
  // The lent press runs the custom function once and doesn't pick the falcon up. Comparing the
  // three as a tuple shows them together when one is wrong.
  EXPECT_EQ(std::tuple(signals, presses, IsGetPet()), std::tuple(1, 1, false));
  // With the default back, a press picks the falcon up again, which the loop below relies on.
  SetDefFunc("falcon", "normal");
  for (std::string pet : {"falcon", "cat"}) {
    Play({"hold obj_" + pet + "_clk_normal"});
    EXPECT_TRUE(IsGetPet());
    EXPECT_EQ(GetCurrentPet(), pet);
    Play({"move 900 100", "release", "wait 2"});
  }
}

TEST_F(PlayScreen, OnlyTheFirstChapterHidesTheMapButton) {
  Start("level1", "get_mainmap");
  EXPECT_FALSE(Get("obj_int_button_map_impl").visible);
  Start("level2");
  EXPECT_TRUE(Get("obj_int_button_map_impl").visible);
}

// A lock outranks task and coin, and these replace the plain marker. A place never visited shows
// nothing, even with a task and a coin waiting, and neither does hardcore.
TEST_F(PlayScreen, AMarkerShowsWhatCountsMost) {
  Start("level1", "get_anchorsymbol");
  struct {
    int mode;
    bool visit, lock, task, coin;
    const char* shown;
  } const CASES[] = {
      {CASUAL, false, false, true, true, ""},           {CASUAL, true, false, false, false, " plain"},
      {CASUAL, true, false, true, true, " light coin"}, {CASUAL, true, true, true, true, " blocked"},
      {HARDCORE, true, false, true, true, ""},
  };
  for (auto& c : CASES) {
    Root()["gamemode"] = c.mode;
    // Visits are never taken back here, so the row without one has to stay first. Lock, task and
    // coin are set anew in each round.
    if (c.visit) VisitMapRoom("lighthouse");
    LockMapRoom("lighthouse", c.lock);
    ActiveTaskRoom("lighthouse", c.task);
    ActiveCollectRoom("lighthouse", c.coin);
    MapShow();
    LetTimePass(1);
    std::string marker = "_map_screen_1_lighthouse_marker", shown;
    // A picture's own flag may be set while the object around it is hidden, so it counts only if
    // that object is visible too.
    bool seen = Get("obj" + marker).visible;
    if (seen && Get("spr" + marker).visible) shown += " plain";
    if (seen && Get("spr" + marker + "_light").visible) shown += " light";
    if (seen && Get("spr" + marker + "_blocked").visible) shown += " blocked";
    if (seen && Get("spr" + marker + "_collect2").visible) shown += " coin";
    EXPECT_EQ(shown, c.shown);
    // Whether the marker takes a press doesn't depend on what it shows: in the hardcore row
    // nothing is seen, yet the place can still be pressed.
    EXPECT_EQ(Get("obj" + marker).input, c.visit && !c.lock);
    Play({"press obj_map_btn_close", "wait 1"});
  }
}

// A short press on a marker names the place and then leads there. The kitten waits outside while a search goes on.
TEST_F(PlayScreen, TheMapLeadsOutOfASearch) {
  Start("level1", "win_darkgrotto", "advanced");
  Play({"press gho_shore_darkgrotto", "until room = ho_darkgrotto 3", "wait 1"});
  EXPECT_FALSE(Get("int_pet").visible);
  // The marker is held for 0.4 seconds, long enough for the window with the place's name to be
  // fully there, but the journey hasn't begun.
  Play({"press obj_int_button_map_button", "wait 1", "hold obj_map_screen_1_shore_marker", "wait 0.4"});
  EXPECT_EQ(Get("obj_map_popup_window").alp, 1);
  for (auto* picture : {"spr_map_screen_1_in_shore", "spr_map_popup_window_ico"})
    EXPECT_EQ(Get(picture).res, "assets/levels/level1/rm_shore/miniback");
  Play({"release", "wait 1.4"});
  EXPECT_EQ(Get("obj_map_popup_window").alp, 0);
  EXPECT_FALSE(TakesPress("obj_map_btn_close")) << "he is on his way";
  // 1.4 seconds after the release the window is gone and the map no longer takes a press on its
  // cross, but the room is still the old one. It changes within the next half second.
  EXPECT_EQ(Play({"room"}), "ho_darkgrotto");
  Play({"until room = rm_shore 0.5", "wait 1"});
  EXPECT_FALSE(Get("obj_int_map_impl_root").visible);
  EXPECT_TRUE(Get("int_pet").visible);
}

TEST_F(PlayScreen, WhoThinksBetterOfAPlaceReadsTheNextOnesNameWhenTheFirstIsGone) {
  Start("level1", "win_wheelhouse", "advanced");
  // Moving off the marker before letting go calls off the first journey. The press on the shore
  // then has to wait for the first name to fade: after 0.4 seconds the window is gone, and after
  // 1.2 it is back with the new title, still before the room changes.
  Play({"press obj_int_button_map_button", "wait 1", "hold obj_map_screen_1_foresthut_marker", "wait 0.5",
        "move 512 20", "release", "press obj_map_screen_1_shore_marker", "wait 0.4"});
  EXPECT_EQ(Get("obj_map_popup_window").alp, 0);
  Play({"wait 0.8"});
  EXPECT_EQ(Get("txt_map_popup_window_title").text, "pop_shore");
  EXPECT_EQ(Get("obj_map_popup_window").alp, 1);
  EXPECT_EQ(Play({"room"}), "rm_lighthouse");
}

TEST_F(PlayScreen, OnlyThePlayersPlaceFliesAYellowPennant) {
  Start("level1", "win_wheelhouse", "advanced");
  // If he started elsewhere, a blue pennant at the lighthouse would not prove that it had changed
  // back, so the test stops here.
  ASSERT_EQ(Play({"room"}), "rm_lighthouse");
  Play({"press obj_int_button_map_button", "wait 1", "press obj_map_screen_1_shore_marker", "until room = rm_shore 3",
        "wait 1", "press obj_int_button_map_button"});
  std::string pennants = "assets/interface/resources/map/anims/anm_scrolls_";
  EXPECT_EQ(Get("anm_map_screen_1_lighthouse_scrolls").res, pennants + "blue");
  EXPECT_EQ(Get("anm_map_screen_1_shore_scrolls").res, pennants + "yellow");
}

TEST_F(PlayScreen, TheGuideOpensWhereItWasClosed) {
  Start("level1", "get_anchorsymbol");
  // The count is empty at the contents and reads like "3/12" on a page, so it also tells which of
  // the two is open.
  auto count = [] { return Get("txt_int_strategy_guide_count").text; };
  Play({"press obj_int_button_guide", "wait 1"});
  EXPECT_EQ(count(), "") << "at the contents";
  for (int chapter = 1; chapter <= 10; ++chapter)
    EXPECT_TRUE(TakesInput("obj_int_strategy_guide_toc_chapter_" + std::to_string(chapter))) << chapter;
  Play({"press obj_int_strategy_guide_toc_chapter_10", "wait 0.5"});
  EXPECT_EQ(Get("txt_int_strategy_guide_title").text, "The Schooner and Redbeard");
  // The second press closes the enlarged picture. It must not go through to the guide and close
  // that as well.
  Play({"press obj_int_strategy_guide_page_image_1", "wait 0.5", "press 926 46", "wait 1"});
  EXPECT_EQ(Command("exists int_strategy_guide"), "ok true") << "only its large picture closes";
  std::string read = count();
  Play({"press btn_int_strategy_guide_button_close", "wait 1"});
  // The story moves on while the guide is closed. The page last read must win over one that would
  // suit the new task.
  SetEventDone("opn_foresthut");
  Play({"press obj_int_button_guide", "wait 1"});
  EXPECT_EQ(count(), read) << "also when the story has gone on";

  Play({"press btn_int_strategy_guide_button_toc", "wait 0.5", "press btn_int_strategy_guide_button_prev", "wait 0.5"});
  // The pages form a ring with the contents between last and first. Going back from the contents
  // must give equal halves around the slash, as in "12/12", and one step on leads to the contents
  // again.
  EXPECT_EQ(count().substr(0, count().find('/')), count().substr(count().find('/') + 1)) << "the last page";
  Play({"press btn_int_strategy_guide_button_next", "wait 0.5"});
  EXPECT_EQ(count(), "");
}

TEST_F(PlayScreen, EveryPageOfTheGuideFits) {
  Start("level1", "get_anchorsymbol");
  auto read = [this] {
    Play({"press obj_int_button_guide", "wait 1", "press btn_int_strategy_guide_button_toc", "wait 0.5",
          "press obj_int_strategy_guide_toc_chapter_1", "wait 0.5"});
    // The walk ends when the count is empty, which means the contents have come round again. The
    // check for a failure stops it if a press goes wrong, as it might otherwise never get there.
    do Play({"press btn_int_strategy_guide_button_next", "wait 0.5"});
    while (!HasFailure() && !Get("txt_int_strategy_guide_count").text.empty());
  };
  EXPECT_EQ(Logged("ERROR", read), Lines{});
}

TEST_F(PlayScreen, AnOddGuideIsReportedAndStillRead) {
  Start("level1", "get_anchorsymbol");
  // The replacement has to be set before the guide is opened for the first time.
  Set("int_strategy_guide", {.res = "assets/tests/odd_guide"});
  // Answers the guide's own log lines written during one press and the second after it, so each
  // fault is tied to the step that brought it up.
  auto faults = [this](std::string press) {
    return Logged("[ int_strategy_guide ] ", [&] { Play({"press " + press, "wait 1"}); });
  };
  EXPECT_EQ(faults("obj_int_button_guide"), Lines{"Object obj_int_strategy_guide_toc_chapter_11 missing!"});
  faults("obj_int_strategy_guide_toc_chapter_1");
  EXPECT_TRUE(Get("obj_int_strategy_guide_empty").visible);
  // A chapter without pages must still open: it shows its empty notice and counts as page 0 of 1.
  EXPECT_EQ(Get("txt_int_strategy_guide_count").text, "0/1");
  faults("btn_int_strategy_guide_button_next");
  EXPECT_EQ(faults("obj_int_strategy_guide_toc_chapter_2"), Lines{"The text of page 1 does not fit!"});
}

TEST_F(PlayScreen, AButtonGlintsUnderThePointerUnlessEffectsAreReduced) {
  Start("level1", "get_anchorsymbol", "advanced");
  for (bool glints : {true, false}) {
    Play({"hover obj_int_button_menu", "wait 0.4"});
    EXPECT_EQ(Get("spr_int_button_menu_focus").alp, 1);
    EXPECT_EQ(Get("anm_int_button_menu_focus").visible, glints);
    Play({"move 512 20", "wait 0.4"});
    EXPECT_FALSE(Get("anm_int_button_menu_focus").active);
    // Called at the end of the first round, so the second one runs with reduced effects. The still
    // highlight must appear in both, the moving one in the first alone.
    ReduceEffects();
  }
}

TEST_F(PlayScreen, TheCastleBurnsOnOnTheMapOfOneWhoGoesBackToTheHarbour) {
  Start("level3", "get_fang", "advanced");
  // The names only label a failure. The first round ends by travelling to the harbour, so the
  // second opens the map from there.
  for (std::string room : {"infrontofcastle", "harbor"}) {
    Play({"press obj_int_button_map_button", "wait 1"});
    EXPECT_TRUE(Get("obj_map_screen_3_part3").visible) << room;
    Play({"press obj_map_screen_3_harbor_marker", "until room = rm_harbor 3", "wait 1"});
  }
}

TEST_F(PlayScreen, TheMapLeadsBackIntoTheRoomOnly) {
  Start("level1", "use_hook2", "advanced");
  for (auto* close_up : {"inv_chain", "gzz_castlewall_wood"}) {
    Play({"wait 1", "press " + std::string(close_up), "wait 1", "press obj_int_button_map_button", "wait 1"});
    Play({"press obj_map_btn_close", "wait 2"});
    // The three answers are joined, so they equal the bare room name only if no zone and no item's
    // close-up is open.
    EXPECT_EQ(Play({"room"}) + Play({"zones"}) + GetCurrentInv(), "rm_castlewall") << close_up;
  }
}

TEST_F(PlayScreen, TheMapFadesOverToAnotherTime) {
  Start("level1", "get_anchorsymbol", "advanced");
  MapShow();
  Handler("*int_map.ArrowMDown(2)")();
  // Halfway through a fade of about 0.3 seconds, the old part is near half opacity. After 0.35
  // seconds in all, the change must be complete.
  LetTimePass(0.15);
  EXPECT_NEAR(Get("obj_map_screen_1_part1").alp, 0.5, 0.1);
  LetTimePass(0.2);
  EXPECT_TRUE(Get("obj_map_screen_1_part2").visible);
  EXPECT_FALSE(Get("obj_map_screen_1_part1").visible);
  // The old part is hidden by its flag, and its opacity is set back to full. Left at 0, it would
  // stay unseen when shown again.
  EXPECT_EQ(Get("obj_map_screen_1_part1").alp, 1) << "ready to come back";
}
}  // namespace
