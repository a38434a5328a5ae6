// Finds differences on either side, with a load between.
#include "tests/replayed_search.hpp"

namespace {
using Differences = ReplayedSearch;

// Finds the first difference on side 2, checks that side 1 no longer takes a press, and checks
// counter and markers after a load. The rest are then found on alternating sides.
TEST_F(Differences, APressOnOneSideFindsBoth) {
  Enter("differences");
  EXPECT_TRUE(Takes("obj_1_2"));
  Play({"wait 1"});
  EXPECT_FALSE(Takes("obj_1_1"));
  ComeBack();
  EXPECT_EQ(Get("txt_differences_taskpanel_task").param0, "11");
  EXPECT_EQ(Get("spr_differences_obj_1_1_done").alp, 0);
  EXPECT_EQ(Get("spr_differences_obj_1_2_done").alp, 1);
  for (int n = 2; n <= 12; ++n) EXPECT_TRUE(Takes("obj_" + std::to_string(n) + (n % 2 ? "_2" : "_1"))) << n;
  ExpectWon();
}
}  // namespace
