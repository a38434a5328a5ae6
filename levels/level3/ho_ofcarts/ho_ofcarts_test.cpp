// Reaches for things before their stage, and leaves the game while an outline is still shrinking.
#include "platform/platform.hpp"
#include "tests/presses.hpp"

namespace {
class ChainedCarts : public Game {
 protected:
  bool Takes(const std::string& thing) { return TakesPress("spr_ofcarts_" + thing); }
  void ComeBack() {
    Restart();
    Play({"wait 2"});
  }
};

TEST_F(ChainedCarts, TheStagesFollowFromTheFinds) {
  Start("levelscr", "opn_ofcarts_scr", "advanced");
  Play({"wait 2"});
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
