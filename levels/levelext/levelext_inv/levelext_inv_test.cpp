// Plays the items of the bonus chapter that hold others, where the walk doesn't go: near misses, wrong orders, early
// exits.
#include "levels/common/rooms/states.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"
#include "tests/close_ups.hpp"
#include "tests/presses.hpp"

namespace {
class PirateItems : public CloseUps {
 protected:
  void Load(const std::string& step) {
    SameAfterLoad({"deploy_inv_" + open_}, step, [&] { Open(open_); });
  }
  void PressEnamels(std::string_view parts) { PressByLetter("spr_boxwithoctopus_mmg_part_", parts, 0.8); }
  bool IsLit() { return Get("inv_" + open_ + "_plus").res.ends_with("plus"); }
};

TEST_F(PirateItems, BoxOpensOnlyWithAllFourEnamelsHome) {
  Start("levelext", "use_pieceofeye2", "advanced");
  Open("boxwithoctopus");
  Use("pieceofeye", "pieceofeye2");
  PressEnamels("332142");
  Load("two at home");
  EXPECT_FALSE(IsEventDone("win_boxwithoctopus"));
  PressEnamels("34");
  Play({"wait 3"});
  Load("open");
  Close();
  EXPECT_TRUE(IsInBar("inv_lens"));
}

TEST_F(PirateItems, BoxForgetsTheChosenEnamelAtAResetAndCanBeSkipped) {
  Start("levelext", "win_boxwithoctopus", "advanced");
  Open("boxwithoctopus");
  PressEnamels("213");
  ResetPuzzle();
  PressEnamels("4");
  EXPECT_EQ(EventRecord("win_boxwithoctopus")["state"], Value(Value::List{3, 1, 4, 2}));
  SkipPuzzle(4);
  Play({"press spr_boxwithoctopus_lens", "wait 2"});
  EXPECT_TRUE(IsInBar("inv_lens"));
}

TEST_F(PirateItems, CompassKeepsWhatIsInItsLidAndSaysSo) {
  Start("levelext", "use_southsymbol", "advanced");
  Open("compass");
  Plus("compass")();
  Use("westsymbol");
  Use("southsymbol");
  Load("two directions");
  Plus("compass")();
  Use("northsymbol");
  Play({"press spr_compass_birdsymbol", "wait 2"});
  Close();
  EXPECT_TRUE(IsLit());
  Open("compass");
  Play({"press spr_compass_latchhandle", "wait 2"});
  EXPECT_FALSE(IsLit());
  Load("empty lid");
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
  EXPECT_FALSE(Get("inv_shipinabottle_plus").res.ends_with("plus"));
  Play({"press gzz_schooner_hiddencompartment", "wait 1", "press spr_hiddencompartment_smallpillars3", "wait 2"});
  EXPECT_TRUE(Get("inv_shipinabottle_plus").res.ends_with("plus"));
}

TEST_F(PirateItems, WhatComesTooEarlyStaysInTheBar) {
  struct Case {
    std::string holder, first_event, item, place;
  };
  for (auto& [holder, first_event, item, place] :
       {Case{"boxwithoctopus", "get_pieceofeye2", "pieceofeye", "pieceofeye2"},
        Case{"bucksaw", "use_sawblade", "hone", "sawblade"},
        Case{"shipinabottle", "use_hammer_ext", "smallpillars", "hammer_ext"}}) {
    Start("levelext", first_event, "advanced");
    Open(holder);
    Use(item, place);
    Close();
    EXPECT_TRUE(IsInBar("inv_" + item) && IsInBar("inv_" + holder)) << holder;
  }
}
}  // namespace
