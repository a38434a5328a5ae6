// Misses a pair, and leaves the game with one cover open.
#include "shared/interface/tasks.hpp"
#include "tests/presses.hpp"

namespace {
class PaintedChest : public Game {
 protected:
  bool Takes(const std::string& cover) {
    bool took = TakesPress("spr_ofchest_" + cover + "_over");
    Play({"wait 2"});
    return took;
  }
  size_t Finds() { return Root()["progress"]["scr"]["win_ofchest_scr"]["found"].Size(); }
};

TEST_F(PaintedChest, AnOpenCoverWaitsForItsPartner) {
  Start("levelscr", "opn_ofchest_scr", "advanced");
  Play({"wait 2"});
  EXPECT_TRUE(Takes("bone_1") && Takes("fish_1"));
  EXPECT_EQ(Finds(), 0u);
  EXPECT_FALSE(Takes("lasttask"));

  EXPECT_TRUE(Takes("bone_1"));
  Restart();
  Play({"wait 2"});
  auto hint = TaskPanelGetHoHint();
  ASSERT_TRUE(hint);
  EXPECT_EQ(hint->spots.at(0).object, "obj_ofchest_bone_2_hint");
  Play({"press obj_ofchest_bone_2_hint", "wait 2"});
  EXPECT_EQ(Finds(), 2u);
  EXPECT_FALSE(Takes("bone_1"));

  for (std::string pair : {"candlestick", "fish", "magnifier", "pin", "spoke"})
    EXPECT_TRUE(Takes(pair + "_2") && Takes(pair + "_1")) << pair;
  EXPECT_TRUE(Takes("lasttask"));
  Restart();
  Play({"wait 2", "press spr_ofchest_lasttask", "until room = rm_mysteryroom 8"});
  EXPECT_FALSE(Root()["progress"]["scr"]["win_ofchest_scr"].Has("state"));
}
}  // namespace
