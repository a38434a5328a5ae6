// Plays the items of chapter 3 that hold others, where the walk doesn't go: wrong things, wrong orders, early exits.
#include "shared/progress.hpp"
#include "tests/close_ups.hpp"
#include "tests/presses.hpp"

namespace {
class HarbourItems : public CloseUps {
 protected:
  void Load(const std::string& step) {
    SameAfterLoad({"deploy_inv_" + open_, "obj_blackcase_ho_taskpanel"}, step, [&] { Open(open_); });
  }
  void PressTiles(std::string_view tiles) { PressByLetter("spr_smithbag_mmg_part", tiles, 1.5); }
  int Stage() { return EventRecord("win_smithbag")["stage"].Int(); }
};

TEST_F(HarbourItems, CaseKeepsTheElixirUntilTheSearchIsWon) {
  Start("level3", "use_beater3", "advanced");
  Open("blackcase");
  Use("beater3");
  EXPECT_FALSE(TakesPress("spr_blackcase_star")) << "its row is out of view";
  PressEach("spr_blackcase_", {"heart", "star", "dragonfly", "bottle", "pen"}, 2);
  Load("five finds");
  EXPECT_FALSE(IsInBar("inv_explosiveelixir"));
  Play({"press spr_blackcase_flower", "wait 3", "press obj_int_dialog_ho_button", "wait 3"});
  EXPECT_TRUE(IsInBar("inv_explosiveelixir"));
  EXPECT_FALSE(IsInBar("inv_blackcase"));
}

TEST_F(HarbourItems, BagWantsThePatternOfItsStage) {
  Start("level3", "use_crossswords", "advanced");
  Open("smithbag");
  Use("crosshammers");
  Load("one emblem");
  Use("crossswords");
  PressTiles("133344");
  EXPECT_EQ(Stage(), 1) << "a whole pattern, but the second";
  PressTiles("11122233344");
  EXPECT_EQ(Stage(), 1) << "one tile short";
  PressTiles("4");
  EXPECT_EQ(Stage(), 2);
  Load("second stage");
  ResetPuzzle();
  EXPECT_EQ(Stage(), 1);
  SkipPuzzle(4);
  Load("open");
  Close();
  EXPECT_TRUE(IsInBar("inv_oldscrewdriver"));
}

TEST_F(HarbourItems, WhatComesTooEarlyOrTooBluntStaysInTheBar) {
  struct Case {
    std::string holder, first_event, item, place;
  };
  for (auto& [holder, first_event, item, place] :
       {Case{"skull", "use_jaw", "smallbolt", "smallbolt"},
        Case{"pulverizer", "clk_pulverizer", "sleepingpotion", "sleepingpotion"},
        Case{"package", "use_sharpcircularknife", "bluntcircularknife", "sharpcircularknife"}}) {
    Start("level3", first_event, "advanced");
    Open(holder);
    Use(item, place);
    Close();
    EXPECT_TRUE(IsInBar("inv_" + item) && IsInBar("inv_" + holder)) << holder;
  }
}
}  // namespace
