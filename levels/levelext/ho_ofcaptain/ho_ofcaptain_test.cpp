// Tries the wrong tool, reaches for things before their stage, and leaves the game between the stages.
#include "tests/replayed_search.hpp"

namespace {
class RedbeardsTable : public ReplayedSearch {
 protected:
  void Use(const std::string& tool, const std::string& place) {
    Calmly({"drag spr_ofcaptain_" + tool + " obj_ofcaptain_use_" + place});
  }
};

TEST_F(RedbeardsTable, EachToolFreesItsThingAndTheStagesFollowFromTheFinds) {
  Enter("ofcaptain");
  Use("snake", "key");
  EXPECT_TRUE(Get("spr_ofcaptain_snake").res.ends_with("/snake"));
  EXPECT_FALSE(Takes("cross") || Takes("tree_amulet"));
  Use("snake", "snake");
  ComeBack();
  EXPECT_FALSE(Exists("spr_ofcaptain_snake") || Exists("obj_ofcaptain_use_snake"));
  Use("key", "key");
  Use("amulet_flower", "flower");
  for (auto thing : {"wineglass", "tree_amulet", "crown", "cross", "ax", "windrose", "horn", "beads", "candle",
                     "tricorn", "lioness"})
    EXPECT_TRUE(Takes(thing)) << thing;
  EXPECT_FALSE(Takes("water"));
  EXPECT_TRUE(Takes("knife") && Takes("water"));
  ComeBack();
  EXPECT_FALSE(Exists("spr_ofcaptain_taskpanel_water") || Takes("black_cristall"));
  EXPECT_TRUE(Takes("figure") && Takes("cancer") && Takes("anchor"));
  ComeBack();
  EXPECT_TRUE(Get("txt_ofcaptain_final").visible);
  EXPECT_TRUE(Takes("black_cristall"));
}
}  // namespace
