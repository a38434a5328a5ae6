// The pit under the floor: a full shaft takes no weight, and an empty one gives none.
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class Floor : public Game {
 protected:
  std::string After(std::string columns) {
    PressByLetter("obj_floor_column", columns);
    return Play({"root progress.scr.win_floor_scr.state"});
  }
};

TEST_F(Floor, AFullShaftKeepsTheChoiceAndAnEmptyOneMakesNone) {
  Start("levelscr", "win_floor_scr");
  EXPECT_EQ(After("32"), "[[1,11,3,0],[2,4,12,6],[10,0,0,0],[7,9,8,5]]");
  EXPECT_EQ(After("1"), "[[1,11,3,10],[2,4,12,6],[0,0,0,0],[7,9,8,5]]");
  EXPECT_EQ(After("32243"), "[[1,11,3,10],[2,4,12,6],[5,0,0,0],[7,9,8,0]]");
  SameAfterLoad({"obj_floor_detailes"}, "two moves");
}

TEST_F(Floor, WhoKnowsTheWayWaitsForNoWeight) {
  Start("levelscr", "win_floor_scr");
  for (char column : std::string("31234314")) Play({std::string("press obj_floor_column") + column, "wait 0.02"});
  EXPECT_EQ(After(""), "[[1,11,3,0],[2,4,12,0],[6,5,0,0],[7,9,8,10]]");
  SameAfterLoad({"obj_floor_detailes"}, "four quick moves");
}

// From one shaft to another.
std::vector<Move> FloorSolution() {
  std::vector<std::string> columns;
  for (int move : {41, 43, 43, 43, 14, 24, 34, 31, 34, 32, 43, 13, 13, 13, 14, 21, 31, 21, 21, 23, 42, 32, 32, 12})
    columns.insert(columns.end(), {std::to_string(move / 10), std::to_string(move % 10)});
  return Presses("obj_floor_column", columns);
}

const Solution floor("win_floor", FloorSolution());
}  // namespace
