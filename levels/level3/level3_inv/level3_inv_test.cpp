// Plays the items of chapter 3 that hold others, where the walk doesn't go: wrong things, wrong orders, early exits.
#include "shared/progress.hpp"
#include "tests/close_ups.hpp"
#include "tests/solution.hpp"

namespace {
class HarbourItems : public CloseUps {
 protected:
  void PressTiles(std::string_view tiles) { PressByLetter("spr_smithbag_mmg_part", tiles); }
  int Stage() { return EventRecord("win_smithbag")["stage"].Int(); }
};

TEST_F(HarbourItems, CaseKeepsTheElixirUntilTheSearchIsWon) {
  Start("level3", "use_beater3", "advanced");
  Open("blackcase");
  Use("beater3");
  EXPECT_FALSE(TakesPress("spr_blackcase_star")) << "its row is out of view";
  PressEach("spr_blackcase_", {"heart", "star", "dragonfly", "bottle", "pen"});
  SameAfterLoad("five finds");
  EXPECT_FALSE(IsInBar("inv_explosiveelixir"));
  Calmly({"press spr_blackcase_flower", "press obj_int_dialog_ho_button"});
  EXPECT_TRUE(IsInBar("inv_explosiveelixir"));
  EXPECT_FALSE(IsInBar("inv_blackcase"));
}

TEST_F(HarbourItems, BagWantsThePatternOfItsStage) {
  Start("level3", "use_crossswords", "advanced");
  Open("smithbag");
  Use("crosshammers");
  SameAfterLoad("one emblem");
  Use("crossswords");
  PressTiles("133344");
  EXPECT_EQ(Stage(), 1) << "a whole pattern, but the second";
  PressTiles("11122233344");
  EXPECT_EQ(Stage(), 1) << "one tile short";
  PressTiles("4");
  EXPECT_EQ(Stage(), 2);
  SameAfterLoad("second stage");
  ResetPuzzle();
  EXPECT_EQ(Stage(), 1);
  SkipPuzzle();
  SameAfterLoad("open");
  Close();
  EXPECT_TRUE(IsInBar("inv_oldscrewdriver"));
}

TEST_F(HarbourItems, WhatComesTooEarlyOrTooBluntStaysInTheBar) {
  ExpectRefusals("level3", {{"use_jaw", "skull", "smallbolt", "smallbolt"},
                            {"clk_pulverizer", "pulverizer", "sleepingpotion", "sleepingpotion"},
                            {"use_sharpcircularknife", "package", "bluntcircularknife", "sharpcircularknife"}});
}

// In each stage every tile is pressed until it shows the pattern, the last one in any case: one may be dealt whole.
std::vector<Move> SmithbagSolution() {
  std::vector<Move> moves;
  for (int stage = 1; stage <= 4; ++stage) {
    moves.push_back({.object = "spr_smithbag_mmg_part4"});
    for (int tile = 1; tile <= 4; ++tile) {
      auto is_wrong = [=] {
        const Value& saved = EventRecord("win_smithbag");
        return !IsEventDone("win_smithbag") && saved["stage"].Int() == stage &&
               saved["state"].Items()[tile - 1].Int() != stage;
      };
      moves.insert(moves.end(), 4, {.object = "spr_smithbag_mmg_part" + std::to_string(tile), .only_if = is_wrong});
    }
  }
  return moves;
}

const Solution smithbag("win_smithbag", SmithbagSolution());
}  // namespace
