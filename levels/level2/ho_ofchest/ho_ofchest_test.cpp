// Misses a pair, and leaves the game with one cover open.
#include "shared/interface/tasks.hpp"
#include "tests/replayed_search.hpp"

namespace {
// Plays the chest through the replayed search: a miss, a pair finished after a load, then the
// other pairs and the skull. Takes adds the ending of a cover's name and waits after each press.
class PaintedChest : public ReplayedSearch {
 protected:
  bool Takes(const std::string& cover) {
    bool took = ReplayedSearch::Takes(cover + "_over");
    // A matching pair needs 0.3 + 0.9 + 0.2 + 0.3 = 1.7 before input is free again.
    Play({"wait 2"});
    return took;
  }
  size_t Finds() { return Record()["found"].Size(); }
};

TEST_F(PaintedChest, AnOpenCoverWaitsForItsPartner) {
  Enter("ofchest");
  EXPECT_TRUE(Takes("bone_1") && Takes("fish_1"));
  EXPECT_EQ(Finds(), 0u);
  // The skull takes no press while pairs are missing.
  EXPECT_FALSE(Takes("lasttask"));

  EXPECT_TRUE(Takes("bone_1"));
  ComeBack();
  auto hint = TaskPanelGetHoHint();
  ASSERT_TRUE(hint);
  // With bone 1 open after the load, the hint must point at its partner.
  EXPECT_EQ(hint->spots.at(0).object, "obj_ofchest_bone_2_hint");
  Calmly({"press obj_ofchest_bone_2_hint"});
  EXPECT_EQ(Finds(), 2u);
  // An emptied cover no longer takes a press.
  EXPECT_FALSE(Takes("bone_1"));

  for (std::string pair : {"candlestick", "fish", "magnifier", "pin", "spoke"})
    EXPECT_TRUE(Takes(pair + "_2") && Takes(pair + "_1")) << pair;
  EXPECT_TRUE(Takes("lasttask"));
  ComeBack();
  Play({"press spr_ofchest_lasttask"});
  ExpectWon();
  EXPECT_FALSE(Record().Has("state"));
}
}  // namespace
