// Reaches for things before their stage, and leaves the game while an outline is still shrinking.
#include "tests/replayed_search.hpp"

namespace {
using ChainedCarts = ReplayedSearch;

TEST_F(ChainedCarts, TheStagesFollowFromTheFinds) {
  Enter("ofcarts");
  EXPECT_FALSE(Takes("bird"));
  EXPECT_TRUE(Takes("angel"));
  ComeBack();
  EXPECT_EQ(Get("spr_ofcarts_taskpanel_angel").alp, 0);
  for (auto thing : {"cellar", "flower", "fish", "mask", "mushroom", "shell", "stylet"}) EXPECT_TRUE(Takes(thing));
  Play({"wait 0.5"});
  EXPECT_TRUE(Takes("book") && Takes("sign"));
  ComeBack();
  EXPECT_EQ(Get("txt_ofcarts_taskpanel_morph").param0, "4");
  EXPECT_FALSE(Takes("gunpowderbarrel"));
  for (auto thing : {"bird", "bow", "cristall", "simbol"}) EXPECT_TRUE(Takes(thing)) << thing;
  ComeBack();
  EXPECT_EQ(Get("txt_ofcarts_taskpanel_last").alp, 1);
  EXPECT_TRUE(Takes("gunpowderbarrel"));
}
}  // namespace
