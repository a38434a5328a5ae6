// Reaches for things that the strip doesn't show yet, and uses the tools wrongly and early.
#include "tests/replayed_search.hpp"

namespace {
class HollowTree : public ReplayedSearch {
 protected:
  // Waits 1.2 seconds after a hit and a miss alike, so that whatever a find sets going is over
  // before the next press.
  bool Takes(const std::string& thing) {
    bool took = ReplayedSearch::Takes("obj_" + thing);
    Play({"wait 1.2"});
    return took;
  }
  void Use(const std::string& tool, const std::string& place) {
    Calmly({"drag obj_ofhollow_" + tool + " obj_ofhollow_use_" + place});
  }
};

TEST_F(HollowTree, OnlyWhatTheStripShowsCanBeFound) {
  Enter("ofhollow");
  Use("obj11_2", "crown");
  // With || the second is tried when the first is refused, so a passing run has pressed both.
  EXPECT_FALSE(Takes("2") || Takes("7"));
  Use("obj11_2", "mask");
  EXPECT_TRUE(Takes("4") && Takes("7"));
  EXPECT_FALSE(Takes("11"));
  Use("obj_knife", "knife");

  ComeBack();
  EXPECT_FALSE(Exists("obj_ofhollow_obj_knife"));
  EXPECT_EQ(Get("spr_ofhollow_task_9").pos_x, 250);
  EXPECT_FALSE(Takes("10") || Takes("11") || Takes("win"));
  Use("obj2_2", "crown");
  for (auto thing : {"2", "3", "11", "5", "12", "6", "8", "9", "10"}) EXPECT_TRUE(Takes(thing)) << thing;
  EXPECT_EQ(Get("txt_ofhollow_win").alp, 1);
  Play({"press spr_ofhollow_obj_win"});
  ExpectWon();
  // The win must not leave task_check behind in the record.
  EXPECT_FALSE(Record().Has("task_check"));
}
}  // namespace
