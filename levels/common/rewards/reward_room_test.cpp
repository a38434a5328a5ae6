// The rooms of achievements, keepsakes and coins: the ways there and back, and what they show.
#include "levels/common/delay.hpp"
#include "levels/common/rewards/achievements.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "tests/behind_menu.hpp"

namespace {
using RewardRooms = BehindMenu;

// One row for each reward room. on_map is joined to "obj_map_btn_", so "achiev" gives
// obj_map_btn_achiev, while toast and close are full object names. The lambdas in the rows capture
// nothing, which is what lets them be held as plain function pointers.
const struct {
  std::string room, on_map, toast, close;
  void (*show_toast)();
} ROOMS[] = {
    {"rm_achievements", "achiev", "obj_int_achievements_button", "obj_achievements_btn_close",
     [] { ShowAchievements("hard_mode", 1); }},
    {"rm_collectibles", "collectibles", "obj_int_button_collectibles_button", "obj_collectibles_btn_exit",
     [] { ShowCollectible("1_1"); }},
    {"rm_collectibles2", "collectibles2", "obj_int_button_collectibles2_button", "obj_collectibles2_btn_exit",
     [] { ShowCoin(1); }},
};

// Goes into each room twice, once by the map and once by its toast, and compares the play screen
// before and after. Every round starts the level anew, so nothing is carried from one room to the
// next.
TEST_F(RewardRooms, OpenOverAZoneOrTheMapAndLeaveThePlayScreenAsItWas) {
  for (auto& reward : ROOMS)
    for (bool by_map : {true, false}) {
      SCOPED_TRACE(reward.room + (by_map ? " by the map" : " by its toast"));
      Start("level1", "use_scythe", "advanced");
      Play({"wait 5"});
      // Taken before the thicket is opened, since the same list is wanted once the player is back.
      auto pressable = Pressable("zv_interface");
      Play({"press gzz_shore_thicket", "wait 1"});
      // On the way by the toast, key 166 follows 0.1 s after the press. It must not stop the visit
      // that has begun: the room is still expected two seconds later.
      if (by_map) Play({"press obj_int_button_map_button", "wait 1", "press obj_map_btn_" + reward.on_map});
      else reward.show_toast(), Play({"wait 1", "press " + reward.toast, "wait 0.1", "key 166"});
      EXPECT_EQ(Play({"wait 2", "room"}), reward.room);
      EXPECT_EQ(Pressable("zv_interface"), std::vector<std::string>{});
      // The progress goes on naming the shore while a reward room is on screen, so the visit
      // doesn't count as a move in the story.
      EXPECT_EQ(Play({"root progress.std.common.currentroom"}), "\"rm_shore\"");

      // The map's round leaves by the close button and the toast's round by key 166, so each room
      // is left in both ways.
      EXPECT_EQ(Play({by_map ? "press " + reward.close : "key 166", "wait 2", "room"}), "rm_shore");
      EXPECT_FALSE(Get("obj_int_map_impl_root").visible);
      EXPECT_EQ(Pressable("zv_interface"), pressable);
      EXPECT_TRUE(Music().starts_with("aud_track"));
      EXPECT_EQ(Play({"press gzz_shore_thicket", "wait 1", "zones"}), "zz_thicket");
    }
}

// The search is left for the achievements and entered again by closing them. The pet has to be
// hidden in the reward room as well as after the return, and the search's own track has to play
// again.
TEST_F(RewardRooms, TheKittenStaysAwayFromWhoComesOutOfASearchWithItsOwnMusic) {
  Start("level1", "win_darkgrotto", "advanced");
  Enter("ho_darkgrotto");
  Play({"press obj_int_button_map_button", "wait 1", "press obj_map_btn_achiev", "wait 2"});
  EXPECT_FALSE(Get("int_pet").visible);
  Play({"key 166", "wait 2"});
  EXPECT_FALSE(Get("int_pet").visible);
  EXPECT_EQ(Music(), "aud_ho_mus");
}

TEST_F(RewardRooms, WhatBeginsByItselfPutsAwayWhatWasCalledOnTheThreshold) {
  // called is joined to "obj_int_button_". shown is what GetIntShown() gives 1.2 s after that
  // press, with "" for nothing at all.
  const struct {
    std::string level, from, room, called, shown;
  } CASES[] = {{"level2", "use_roomkey", "rm_servantsroom", "map_button", "int_dialog_video"},
               {"level2", "win_fightwithknight", "mg_fightwithknight", "guide", ""},
               {"level1", "win_carts", "mg_carts", "map_button", ""},
               {"level1", "use_mgmap", "mg_swimin", "map_button", ""},
               {"level1", "win_figured", "mg_figured", "map_button", "int_map"}};  // this one waits
  for (auto& test : CASES) {
    SCOPED_TRACE(test.room);
    Start(test.level, test.from, "advanced");
    Play({"wait 3"});
    GotoRoom(test.room);
    // The press comes 0.04 s after the room is changed, before what begins there by itself has had
    // time to settle.
    Play({"wait 0.04", "press obj_int_button_" + test.called, "wait 1.2"});
    EXPECT_EQ(GetIntShown(), test.shown);
    bool stays = Get("obj_int_map_impl_root").visible || Get("int_strategy_guide").visible;
    // Map and guide may stay only in the row that expects the map itself. In the others both must
    // be gone, whether a film has taken their place or nothing is shown.
    EXPECT_EQ(stays, test.shown == InterfaceWidget_Map.name);
    // Leaves time for what began by itself, after which no lock on the input may be left over.
    Play({"wait 8"});
    EXPECT_FALSE(InputIsLocked());
  }
}

// One of the timer's two seconds passes before the press. The five seconds spent in the coin room
// must not finish it, though six have gone by in all. It ends only within the two seconds after
// the player has left.
TEST_F(RewardRooms, TheSharedDelayWaitsForAToastsVisit) {
  ToShore();
  bool over = false;
  PlayTimer([&] { over = true; }, 2);
  ShowCoin(3);
  Play({"wait 1", "press obj_int_button_collectibles2_button", "key 166", "wait 5"});  // too early to open the options
  EXPECT_FALSE(over);
  Play({"key 166", "wait 2"});
  EXPECT_TRUE(over);
}

TEST_F(RewardRooms, AToastLeadsNowhereDuringATalkAFilmOrOverTheGuide) {
  Start("level2", "see_liberated", "advanced");
  // The plus turns each lambda into a plain function pointer. Without it the three would have
  // three different types, and the list in braces could not be formed.
  for (auto go_on :
       {+[] { DialogCharacterShow("liberated", {}); }, +[] { DialogVideoShow(""); }, +[] { StrategyGuideShow(); }}) {
    go_on();
    // A new toast for every round, because the press before it has to make the toast vanish even
    // though it leads nowhere.
    ShowCoin(3);
    Play({"wait 1", "press obj_int_button_collectibles2_button", "wait 1"});
    EXPECT_EQ(GetCurrentRoom(), "rm_castleyard") << GetIntShown();
    EXPECT_FALSE(Get("obj_int_button_collectibles2").visible);
  }
}

// The award's own root and the widget around it can be hidden separately, so both are asked.
bool AwardIsSeen() { return Get("obj_int_achievements_root").visible && Get("int_achievements").visible; }

TEST_F(RewardRooms, AnAwardComesAtOnceAndTakesNoPressThatIsMeantForASearchOrPuzzle) {
  // way is pressed after the start to reach the place in question; with "" the test stays where
  // the level begins. Only the last two rows, a zone and an inventory item, let the award lead to
  // its room.
  const struct {
    std::string level, from, way;
    bool leads_to_room = false;
  } CASES[] = {
      {"level1", "win_darkgrotto", "gho_shore_darkgrotto"}, {"level1", "win_net", "gzz_lighthouse_net"},
      {"level3", "win_smithbag", "inv_smithbag"},           {"levelscr", "opn_darkgrotto_scr", ""},
      {"level1", "use_scythe", "gzz_shore_thicket", true},  {"level3", "get_powersymbolpiece1", "inv_skull", true}};
  for (auto& test : CASES) {
    SCOPED_TRACE(test.from);
    Start(test.level, test.from, "advanced");
    Play({"wait 3"});
    if (!test.way.empty()) Play({"press " + test.way, "wait 1.5"});
    // The same award is given in every row, so its record is removed first, whatever the start has
    // put there.
    Root()["achievements"].Erase("ho_ten_min");
    GiveAchiev("ho_ten_min");
    // After one second the award is seen but takes no press in any row. Half a second later it
    // takes one, and only where leads_to_room is set.
    LetTimePass(1);
    EXPECT_TRUE(AwardIsSeen());
    EXPECT_FALSE(TakesInput("obj_int_achievements_button")) << "it slides beneath a press on its way";
    LetTimePass(0.5);
    EXPECT_EQ(TakesInput("obj_int_achievements_button"), test.leads_to_room);
    if (!test.leads_to_room) continue;
    Play({"press obj_int_achievements_button", "wait 2"});
    EXPECT_EQ(GetCurrentRoom(), "rm_achievements");
    Play({"key 166", "wait 2", "press obj_int_button_map_button"});
  }
}

// An award that a film cuts short after one second has to come back when the film is over. One
// given during a film waits too, and if the credits open meanwhile it waits for a while longer.
TEST_F(RewardRooms, OnlyAFilmLetsAnAwardWaitUntilItIsOverOrTheCreditsRun) {
  Start("level1", "win_darkgrotto", "advanced");
  GiveAchiev("ho_ten_min");
  LetTimePass(1);
  EXPECT_TRUE(AwardIsSeen());
  DialogVideoShow("vid_shore_intro");
  LetTimePass(5);
  EXPECT_FALSE(AwardIsSeen());
  DialogVideoHide();
  LetTimePass(1);
  EXPECT_TRUE(AwardIsSeen()) << "nobody had time to read it";
  // AwardIsSeen() can't tell one award from another, so the first gets time to go before the
  // second is given.
  LetTimePass(5);
  DialogVideoShow("vid_shore_intro");
  GiveAchiev("ho_one_min");
  LetTimePass(1);
  EXPECT_FALSE(AwardIsSeen());
  EnterBonusRm("rm_credits");
  DialogVideoHide();
  // Four seconds into the credits the award is still held back, and after seven it must be there.
  LetTimePass(4);
  EXPECT_FALSE(AwardIsSeen()) << "their first picture is seen whole";
  LetTimePass(3);
  EXPECT_TRUE(AwardIsSeen());
}

// No time passes between hiding the tip and entering the room, so the room opens while the tip is
// still on its way out. The last press checks that the shore can be played again.
TEST_F(RewardRooms, ATipThatIsJustGoingDoesNotBlockTheGameAfterwards) {
  ToShore();
  TutorialShow("str_tutorial_page_3");
  Play({"wait 1"});
  TutorialHide();
  EnterBonusRm("rm_achievements");
  Play({"wait 1", "key 166", "wait 1", "press gzz_shore_thicket"});
}

TEST_F(RewardRooms, AnEarnedRoundelTellsWhatForInAWindowThatStaysInSight) {
  ToMenu();
  Enter("rm_achievements");
  // Nothing is earned yet, so no roundel may take the pointer.
  EXPECT_EQ(Pressable("rm_achievements"), std::vector<std::string>{"obj_achievements_btn_close"});
  // Odd slots get the number 1 and even ones true, as both forms have to count as earned. Slots
  // without a name are passed over here and in the loop below.
  for (int slot = 1; slot <= 24; ++slot)
    if (!GetNameAchiev(slot).empty()) Root()["achievements"][GetNameAchiev(slot)]["done"] = slot % 2 ? Value(1) : true;
  // The records were changed while the room was open, so it is entered again to show them.
  Enter("rm_achievements");
  for (int slot = 1; slot <= 24; ++slot) {
    if (GetNameAchiev(slot).empty()) continue;
    std::string roundel = "spr_achievements_achiev_" + std::to_string(slot);
    SCOPED_TRACE(roundel);
    EXPECT_EQ(Play({"hover " + roundel, "wait 0.3", "get obj_achievements_window.alp"}), "1");
    EXPECT_EQ(Get("txt_achievements_window_title").text, "str_achievements_name_" + GetNameAchiev(slot));
    Point at = PositionOnField("obj_achievements_window");
    const Properties& frame = Get("grd_achievements_window");
    // inputrect is measured from the window's own position. With the window at x 900, an
    // inputrect_x of -150 and a width of 300, it would reach from 750 to 1050 on the field.
    Rect window{at.x + frame.inputrect_x, at.y + frame.inputrect_y, frame.inputrect_w, frame.inputrect_h};
    EXPECT_TRUE(window.x >= 0 && window.y >= 0 && window.x + window.w <= 1195 && window.y + window.h <= 768);
    // The window must keep off the roundel it tells about, or it would come between it and the
    // pointer.
    EXPECT_FALSE(window.Contains(PositionOnField(roundel)));
  }
}

TEST_F(RewardRooms, AKeepsakeIsLookedForInItsOwnStoryAndShownLarge) {
  ToMenu();
  Root()["progress"]["ext"]["get_collect_item_4_2"]["done"] = 1;
  // This one is of chapter 1 but noted in "ext", so it must not count. With 2_3 and 4_2 and the
  // two that close the room, that makes the four below.
  Root()["progress"]["ext"]["get_collect_item_1_1"]["done"] = 1;
  Root()["progress"]["std"]["get_collect_item_2_3"]["done"] = true;
  Enter("rm_collectibles");
  EXPECT_EQ(Pressable("rm_collectibles").size(), 4u);  // two of them close the room
  EXPECT_EQ(Play({"hover spr_collectibles_collect_2_3", "get txt_collectibles_window_title.text"}),
            "str_collectibles_name_2_3");
  EXPECT_EQ(Play({"press spr_collectibles_collect_4_2", "wait 1", "zones"}), "zz_collectibles");
  EXPECT_TRUE(Get("spr_collectibles_item").res.ends_with("zz_4_2"));
  EXPECT_TRUE(GetAudio("env").back().ends_with("collect_4_2_env"));
  // The first press of the key closes only the large view. The player stays in the room, and the
  // keepsake's sound has gone from "env".
  EXPECT_EQ(Play({"key 166", "wait 1", "room"}), "rm_collectibles");
  EXPECT_EQ(GetAudio("env").size(), 1u);
}

TEST_F(RewardRooms, ANewCoinAppearsOnceAndTheLastOneLightsTheLamp) {
  ToMenu();
  // All coins but the last, again with both forms of "done".
  for (int coin = 1; coin < COINS; ++coin) CoinRecord(coin)["done"] = coin % 2 ? Value(1) : true;
  Enter("rm_collectibles2");
  EXPECT_TRUE(InputIsLocked());
  Play({"wait 1"});
  EXPECT_FALSE(InputIsLocked() || Get("spr_collectibles2_win_light").visible ||
               Get("spr_collectibles_2_collect32").visible);
  EXPECT_EQ(Children("obj_collectibles_2_parts").size(), 0u);

  // Earned after the first visit, so on the next one it is the only new coin.
  CoinRecord(COINS)["done"] = true;
  Settings calm = GetSettings();
  calm.performance_mode = 1;
  ChangeSettings(calm);
  UpdatePerformanceMode();
  GotoRoom("rm_collectibles2");
  // At 0.4 s the older coin is there and the new one still unseen. At 2.9 s the new one is full
  // and the lamp is lit.
  Play({"wait 0.4"});
  EXPECT_EQ(Get("spr_collectibles_2_collect31").alp, 1);
  EXPECT_EQ(Get("spr_collectibles_2_collect32").alp, 0);
  Play({"wait 2.5"});
  EXPECT_EQ(Get("spr_collectibles_2_collect32").alp, 1);
  EXPECT_TRUE(Get("spr_collectibles2_win_light").visible && Get("spr_collectibles2_win_light").alp > 0.5);
}
}  // namespace
