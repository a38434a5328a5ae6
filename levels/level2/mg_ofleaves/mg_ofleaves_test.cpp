// The Panel of Leaves: which two change places, what a load and a reset make of it, and the prize.
#include <span>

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

TEST_F(PanelOfLeaves, AHeldLeafGoesWithTheHandAndChangesWithWhatItIsDroppedOn) {
  Start("levelscr", "win_ofleaves_scr");
  auto drop = [this](const std::string& at) {
    Play({"hold spr_ofleaves_part_3_2", "move " + at, "wait 0.1"});
    EXPECT_EQ(std::to_string(std::lround(Get("spr_ofleaves_part_3_2").pos_x)), at.substr(0, 3));
    Play({"release", "wait 0.5"});
    EXPECT_EQ(Get("spr_ofleaves_part_light_3_2").alp, 0);
    return Play({"root progress.scr.win_ofleaves_scr.state"}).substr(27, 25);
  };
  EXPECT_EQ(drop("661 404"), "[[3,3],[3,1],[3,2],[3,4]]");
  EXPECT_EQ(drop("661 557"), "[[3,3],[3,1],[3,2],[3,4]]") << "unlike";
  EXPECT_EQ(Get("spr_ofleaves_part_3_2").pos_x, 661);
  EXPECT_EQ(Get("spr_ofleaves_part_3_2").pos_y, 404);
}

TEST_F(PanelOfLeaves, OneHandLeadsALeafPastSeveralAndLetsGoToWin) {
  Start("levelscr", "win_ofleaves_scr");
  Play({"hold spr_ofleaves_part_1_2", "move 406 404", "wait 0.1", "move 406 558", "release", "wait 0.5"});
  EXPECT_EQ(TopRow(), "[[2,4],[3,2],[2,3],[1,1]]");
  EXPECT_EQ(Get("spr_ofleaves_part_1_2").pos_y, 558);

  ResetPuzzle();
  std::vector<Move> moves = LeavesSolution();
  for (auto& move : std::span(moves).first(moves.size() - 2)) Calmly({move.AsCommand()});
  EXPECT_NE(Play({"hold spr_ofleaves_part_3_2", "move 405 558", "wait 3", "room"}), "rm_mysteryroom");
  Play({"release", "until room = rm_mysteryroom 5"});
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
