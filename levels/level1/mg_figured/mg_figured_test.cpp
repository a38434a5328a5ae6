// The eight figurines: what the carriage holds after a load, what just isn't the order, and the prizes.
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class EightFigurines : public Game {
 protected:
  void LiftAt(std::vector<int> stops) {
    for (int stop : stops) {
      for (; at_ != stop; at_ += stop < at_ ? -1 : 1)
        Play({stop < at_ ? "press obj_figured_arrow_left" : "press obj_figured_arrow_right", "wait 0.4"});
      Calmly({"press obj_figured_arrow_top"});
    }
  }
  int at_ = 1;
};

TEST_F(EightFigurines, TheLastTwoMustGoIntoTheirOwnGaps) {
  Start("levelscr", "win_figured_scr");
  LiftAt({1, 3, 4, 7, 6, 5, 3, 5, 4, 3});
  Point carried = PositionOnField("spr_figured_figurine8");
  Restart();
  EXPECT_EQ(PositionOnField("spr_figured_figurine8"), carried);
  LiftAt({2});
  EXPECT_EQ(Play({"root progress.scr.win_figured_scr.figures_state"}), "[false,7,8,1,3,4,6,5]");
  LiftAt({2, 1});
  Play({"until room = rm_mysteryroom 2"});
}

TEST_F(EightFigurines, ASkipEmptiesTheCarriageAndTheSecondPrizeLeadsBack) {
  Start("level1", "win_figured");
  Calmly({"press gmg_tower_figured"});
  LiftAt({1});
  EXPECT_FALSE(TakesPress("spr_figured_figueamulet"));
  SkipPuzzle();
  Calmly({"press spr_figured_councillorsseal"});
  EXPECT_EQ(Children("obj_figured_figures").size(), 8u);
  EXPECT_EQ(Play({"room"}), "mg_figured");
  Restart();
  EXPECT_EQ(Play({"press spr_figured_figueamulet", "wait 2", "room"}), "rm_tower");
}

// A lift at each of these stops. The last one sets down a single figurine.
std::vector<Move> FiguredSolution() {
  std::vector<std::string> arrows;
  for (int at = 1; int stop : {3, 5, 6, 5, 7, 6, 5, 1, 4, 2}) {
    arrows.insert(arrows.end(), static_cast<size_t>(std::abs(stop - at)), stop < at ? "left" : "right");
    arrows.push_back("top");
    at = stop;
  }
  return Presses("obj_figured_arrow_", arrows);
}

const Solution figured("win_figured", FiguredSolution());
}  // namespace
