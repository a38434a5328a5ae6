// Opens the cabinet's plates out of turn, and leaves the game just before the sign is made.
#include "tests/replayed_search.hpp"

namespace {
class Cabinet : public ReplayedSearch {
 protected:
  bool Takes(int thing) { return ReplayedSearch::Takes("task_" + std::to_string(thing)); }
  void Carry(const std::string& socket, const std::string& plate) {
    Calmly({"drag spr_cabinetal_socket" + socket + " spr_cabinetal_taskpanel_ghost" + plate});
  }
};

TEST_F(Cabinet, EachSocketFreesItsOwnFourThings) {
  Enter("cabinetal");
  Carry("2", "1");
  EXPECT_FALSE(Takes(1) || Takes(5));
  Carry("3", "3");
  ComeBack();
  EXPECT_FALSE(Takes(8));
  for (int thing : {9, 10, 11, 12}) EXPECT_TRUE(Takes(thing)) << thing;
  Carry("1", "1");
  Carry("2", "2");
  for (int thing = 1; thing <= 8; ++thing) EXPECT_TRUE(Takes(thing)) << thing;

  Restart();  // while the last sparks fly
  ExpectWon();
}

TEST_F(Cabinet, AWrongHoleSendsAHingeBack) {
  Enter("cabinetal");
  Point home = PositionOnField("spr_cabinetal_socket2");
  Calmly({"press spr_cabinetal_socket2", "press spr_cabinetal_taskpanel_ghost3"});
  EXPECT_EQ(PositionOnField("spr_cabinetal_socket2"), home);
}
}  // namespace
