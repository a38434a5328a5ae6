// Misses a pair, and leaves the game with one pair found and one cover open.
#include "shared/interface/tasks.hpp"
#include "tests/replayed_search.hpp"

namespace {
class SmugglersLoft : public ReplayedSearch {
 protected:
  bool Takes(const std::string& thing) {
    bool took = ReplayedSearch::Takes(thing);
    Play({"wait 1.5"});  // less than the strip needs for a pair
    return took;
  }
};

TEST_F(SmugglersLoft, OnlyPairsStayOpen) {
  Enter("ofroom");
  double book = Get("spr_ofroom_2_1_over").pos_x, sampler = Get("spr_ofroom_3_1_over").pos_x;
  EXPECT_TRUE(Takes("2_1_over") && Takes("5_1_over"));
  EXPECT_EQ(Get("spr_ofroom_2_1_over").pos_x, book);
  EXPECT_EQ(Get("txt_ofroom_task").param0, "6");

  EXPECT_TRUE(Takes("3_2_over") && Takes("3_1_over") && Takes("2_1_over"));
  EXPECT_EQ(TaskPanelGetHoHint().value().spots.at(0).object, "obj_ofroom_2_2_hint");
  ComeBack();
  EXPECT_EQ(Get("txt_ofroom_task").param0, "5");
  EXPECT_EQ(Get("spr_ofroom_3_1_over").pos_x, sampler + 81);
  EXPECT_FALSE(Takes("3_1_over") || Takes("obj_win"));

  for (std::string pair : {"1", "2", "4", "5", "6"}) EXPECT_TRUE(Takes(pair + "_1_over") && Takes(pair + "_2_over"));
  EXPECT_EQ(Get("txt_ofroom_task").text, "str_ofroom_task_win");
  Play({"press spr_ofroom_obj_win"});
  ExpectWon();
}
}  // namespace
