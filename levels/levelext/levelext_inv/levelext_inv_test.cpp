// Plays the items of the bonus chapter that hold others, where the walk doesn't go: near misses, wrong orders, early
// exits.
#include "levels/common/rooms/states.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"
#include "tests/close_ups.hpp"
#include "tests/solution.hpp"

namespace {
class PirateItems : public CloseUps {
 protected:
  void PressEnamels(std::string_view parts) { PressByLetter("spr_boxwithoctopus_mmg_part_", parts); }
  // Whether the plus is lit shows in the name of its picture, so the ending is what counts.
  static bool IsLit(const std::string& item) { return Get("inv_" + item + "_plus").res.ends_with("plus"); }
};

TEST_F(PirateItems, BoxOpensOnlyWithAllFourEnamelsHome) {
  Start("levelext", "use_pieceofeye2", "advanced");
  Open("boxwithoctopus");
  Use("pieceofeye", "pieceofeye2");
  // 3 and 3 choose a part and let it go again. Then 2 with 1 and 4 with 2 turn 3, 1, 4, 2 into 1,
  // 2, 4, 3: two at home and no win.
  PressEnamels("332142");
  SameAfterLoad("two at home");
  EXPECT_FALSE(IsEventDone("win_boxwithoctopus"));
  PressEnamels("34");
  SameAfterLoad("open");
  Close();
  EXPECT_TRUE(IsInBar("inv_lens"));
}

TEST_F(PirateItems, BoxForgetsTheChosenEnamelAtAResetAndCanBeSkipped) {
  Start("levelext", "win_boxwithoctopus", "advanced");
  Open("boxwithoctopus");
  // 2 and 1 change places and 3 stays chosen. If the reset kept that choice, the press on 4 would
  // exchange the two and the state below would differ.
  PressEnamels("213");
  ResetPuzzle();
  PressEnamels("4");
  EXPECT_EQ(EventRecord("win_boxwithoctopus")["state"], Value(Value::List{3, 1, 4, 2}));
  SkipPuzzle();
  Calmly({"press spr_boxwithoctopus_lens"});
  EXPECT_TRUE(IsInBar("inv_lens"));
}

TEST_F(PirateItems, CompassKeepsWhatIsInItsLidAndSaysSo) {
  Start("levelext", "use_southsymbol", "advanced");
  Open("compass");
  Plus("compass")();
  Use("westsymbol");
  Use("southsymbol");
  SameAfterLoad("two directions");
  Plus("compass")();
  Use("northsymbol");
  Calmly({"press spr_compass_birdsymbol"});
  Close();
  // The latch handle is still in the lid.
  EXPECT_TRUE(IsLit("compass"));
  Open("compass");
  Calmly({"press spr_compass_latchhandle"});
  // The lid is empty and the needle not yet found, so HasMore says no.
  EXPECT_FALSE(IsLit("compass"));
  SameAfterLoad("empty lid");
  Use("compassarrow");
  Close();
  EXPECT_TRUE(IsInBar("inv_captainsignet"));
  EXPECT_FALSE(IsInBar("inv_compass"));
}

TEST_F(PirateItems, TheThirdMastLightsTheFreedShip) {
  Start("levelext", "get_smallpillars3", "advanced");
  Open("shipinabottle");
  Use("hammer_ext");
  Close();
  // The third mast still lies in the hidden compartment, and two don't light the ship.
  EXPECT_FALSE(IsLit("shipinabottle"));
  Calmly({"press gzz_schooner_hiddencompartment", "press spr_hiddencompartment_smallpillars3"});
  EXPECT_TRUE(IsLit("shipinabottle"));
}

TEST_F(PirateItems, WhatComesTooEarlyStaysInTheBar) {
  // The last two rows try the hone before the blade and the masts before the hammer.
  ExpectRefusals("levelext", {{"get_pieceofeye2", "boxwithoctopus", "pieceofeye", "pieceofeye2"},
                              {"use_sawblade", "bucksaw", "hone", "sawblade"},
                              {"use_hammer_ext", "shipinabottle", "smallpillars", "hammer_ext"}});
}

// The three exchanges lead from 3, 1, 4, 2 over 1, 3, 4, 2 and 1, 2, 4, 3 to 1, 2, 3, 4.
const Solution boxwithoctopus("win_boxwithoctopus",
                              Presses("spr_boxwithoctopus_mmg_part_", {"2", "1", "4", "2", "3", "4"}));
}  // namespace
