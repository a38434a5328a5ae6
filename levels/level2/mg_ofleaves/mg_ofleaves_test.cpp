// The Panel of Leaves: which two change places, what a load and a reset make of it, and the prize.
#include "levels/common/help/hints.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class PanelOfLeaves : public Game {
 protected:
  void Press(std::vector<std::string> leaves) { PressEach("spr_ofleaves_part_", leaves); }
  std::string TopRow() { return Play({"root progress.scr.win_ofleaves_scr.state"}).substr(1, 25); }
};

// Two leaves to each exchange.
std::vector<Move> LeavesSolution() {
  return Presses("spr_ofleaves_part_",
                 {"1_2", "3_2", "1_2", "2_2", "3_2", "2_2", "2_4", "2_2", "2_4", "2_3", "3_3", "3_2", "3_1",
                  "3_4", "3_1", "2_1", "1_4", "1_2", "3_2", "1_2", "2_2", "1_2", "1_4", "1_3", "3_3", "1_3",
                  "2_3", "1_3", "3_4", "1_4", "2_4", "1_4", "1_4", "1_1", "1_3", "1_1", "1_2", "1_1", "2_4",
                  "2_1", "2_3", "2_1", "2_2", "2_1", "3_4", "3_1", "3_3", "3_1", "3_2", "3_1"});
}

TEST_F(PanelOfLeaves, OnlyNeighboursThatAreAlikeChangePlaces) {
  Start("levelscr", "win_ofleaves_scr");
  Press({"1_1", "3_3", "1_2", "2_4", "2_3"});  // round the row's end, aslant, unlike, one apart
  EXPECT_EQ(TopRow(), "[[2,4],[1,2],[2,3],[1,1]]");
  EXPECT_EQ(Get("spr_ofleaves_part_light_2_3").alp, 1);
  Press({"1_2", "3_2"});
  EXPECT_EQ(TopRow(), "[[2,4],[3,2],[2,3],[1,1]]");
  SameAfterLoad({"obj_ofleaves_puzzles"}, "one exchange");

  Press({"3_2"});
  ResetPuzzle();
  EXPECT_EQ(TopRow(), "[[2,4],[1,2],[2,3],[1,1]]");
  EXPECT_EQ(Get("spr_ofleaves_part_light_3_2").alp, 0);
}

TEST_F(PanelOfLeaves, TheMarkWaitsBehindTheOpenDoorAndLeadsBack) {
  Start("level2", "win_ofleaves");
  Calmly({"press gmg_firstfloor_ofleaves"});
  EXPECT_FALSE(TakesPress("spr_ofleaves_prisonersmark"));
  SkipPuzzle();
  SameAfterLoad({"mg_ofleaves"}, "the open door");
  EXPECT_EQ(HintRows()["get_prisonersmark"].zz_gate, "gmg_firstfloor_ofleaves");
  EXPECT_EQ(Play({"press spr_ofleaves_prisonersmark", "wait 2", "room"}), "rm_firstfloor");
}

const Solution ofleaves("win_ofleaves", LeavesSolution());
}  // namespace
