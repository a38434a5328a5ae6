// What the walk doesn't wait for in the treasury: the evening on its way into the bar.
#include "tests/presses.hpp"

namespace {
using Treasury = Game;

TEST_F(Treasury, LightFollowsTheSaltglassWhetherTheCloseUpStaysOrNot) {
  auto look_closer = [] { Calmly({"press gzz_treasury_reliquary"}); };
  for (bool stays : {true, false}) {
    StartAnew("level2", "get_relic", "advanced");
    look_closer();
    if (!stays) Calmly({"press spr_reliquary_collect"});
    Play({"press spr_reliquary_relic"});
    EXPECT_TRUE(IsInBar("inv_relic"));
    LetTimePass(2.1);
    EXPECT_EQ(Play({"zones"}) != "", stays);
    EXPECT_LT(Distance(PositionOnField("anm_treasury_light_20"), PositionOnField("inv_relic")), 1);
    LetTimePass(1);
    if (stays) SameAfterLoad({"rm_treasury", "zz_reliquary", "int_inventory"}, "close-up open", look_closer);
    else SameAfterLoad({"rm_treasury", "int_inventory"}, "close-up away");
  }
}
}  // namespace
