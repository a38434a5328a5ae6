// Reaches for things before their stage, and leaves the game between the stages.
#include "tests/replayed_search.hpp"

namespace {
using Hold = ReplayedSearch;

TEST_F(Hold, TheStagesFollowFromTheFinds) {
  Enter("ofhold");
  EXPECT_FALSE(Takes("morph1") || Takes("morph4_get"));
  EXPECT_TRUE(Takes("object1"));
  ComeBack();
  EXPECT_FALSE(Exists("anm_ofhold_skull"));
  EXPECT_EQ(Get("txt_ofhold_taskpanel_rojer").param0, "9");
  for (int n = 2; n <= 10; ++n) EXPECT_TRUE(Takes("object" + std::to_string(n))) << n;
  EXPECT_TRUE(Takes("morph2") && Takes("morph4_get"));
  ComeBack();
  EXPECT_EQ(Get("txt_ofhold_taskpanel_morph").param0, "2");
  EXPECT_FALSE(Takes("morph4_get"));
  EXPECT_TRUE(Takes("morph1") && Takes("morph3"));
  EXPECT_FALSE(Takes("ladder")) << "the last shape is still fading";
  ComeBack();
  EXPECT_EQ(Get("txt_ofhold_taskpanel_last").alp, 1);
  EXPECT_TRUE(Takes("ladder"));
}
}  // namespace
