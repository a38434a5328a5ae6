// What the walk leaves out in the old lighthouse: a wrong move on the eagle's lock, a break, and a reset.
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using OldLighthouse = Game;

TEST_F(OldLighthouse, SlidesNoPieceAcrossTheMiddleAndKeepsTheRest) {
  auto slide = [](std::string pieces) { PressByLetter("obj_eagle_mmg_item_", pieces); };
  Start("levelext", "win_eagle", "advanced");
  Calmly({"press gzz_lighthouse_ext_eagle"});
  slide("23");  // the second faces the free corner
  EXPECT_EQ(Get("obj_eagle_mmg_item_3").pos_x, 87);
  ResetPuzzle();
  EXPECT_EQ(Get("obj_eagle_mmg_item_2").pos_x, -87);

  slide("212341");
  Restart();
  Calmly({"press gzz_lighthouse_ext_eagle"});
  EXPECT_EQ(Get("spr_eagle_mmg_item_4_clone").alp, 1);
  EXPECT_EQ(Get("spr_eagle_mmg_item_3_clone").alp, 0);
  EXPECT_FALSE(IsEventDone("win_eagle"));
  slide("3");
  Calmly({"press spr_eagle_sailorbadge"});
  EXPECT_TRUE(IsInBar("inv_sailorbadge"));
}

const Solution eagle("win_eagle", Presses("obj_eagle_mmg_item_", {"2", "1", "2", "3", "4", "1", "3"}));
}  // namespace
