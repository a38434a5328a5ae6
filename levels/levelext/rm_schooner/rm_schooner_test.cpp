// The schooner's oddities: what a use takes along, a blow in vain, and a badge that is two things and one.
#include "tests/presses.hpp"

namespace {
using Schooner = Game;

TEST_F(Schooner, CoinTakesAlongWhatSticksInTheCarving) {
  Start("levelext", "use_coin", "advanced");
  Calmly({"press gzz_schooner_hiddencompartment", "press spr_hiddencompartment_smallpillars2"});
  UseItem("coin", "obj_hiddencompartment_use_coin");
  EXPECT_TRUE(IsInBar("inv_saloonkeeperbadgepart1"));
  EXPECT_EQ(Play({"get txt_inv_smallpillars_count.text"}), "1");
}

TEST_F(Schooner, HalfABadgeOpensNothing) {
  Start("levelext", "get_chiefbadgehalf2", "advanced");
  Calmly({"press gzz_schooner_hiddencompartment"});
  UseItem("chiefbadgehalf1", "obj_hiddencompartment_use_chiefbadgehalf1");
  EXPECT_EQ(Play({"event use_chiefbadgehalf1"}), "open");
  std::string half = Play({"get inv_chiefbadgehalf1.res"});
  Play({"key 166", "wait 1", "press gzz_schooner_pillar_ext", "wait 1", "press spr_pillar_chiefbadgehalf2", "wait 2"});
  EXPECT_NE(Play({"get inv_chiefbadgehalf1.res"}), half);
}

TEST_F(Schooner, HammerOnlyScratchesThePadlock) {
  Start("levelext", "use_hammer_ext", "advanced");
  Calmly({"press gzz_schooner_hold"});
  for (int again = 0; again < 2; ++again) {
    EXPECT_TRUE(IsInBar("inv_hammer_ext"));
    Play({"drag inv_hammer_ext obj_hold_use_holdkey", "wait 0.5"});
    EXPECT_FALSE(IsInBar("inv_hammer_ext")) << "one would see two";
    Play({"wait 3"});
  }
  EXPECT_EQ(Play({"event use_holdkey"}), "open");
}
}  // namespace
