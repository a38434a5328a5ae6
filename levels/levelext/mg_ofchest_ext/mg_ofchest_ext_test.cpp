// The Ring of Signs: a held counter goes back only into a gap, and only the story remembers the ring.
#include "shared/rooms.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class RingOfSigns : public Game {
 protected:
  void Press(std::vector<std::string> pieces) { PressEach("spr_ofchest_ext_", pieces); }
  bool IsHeld() { return Parent("spr_ofchest_ext_symbol3") == "obj_ofchest_ext_right"; }
};

TEST_F(RingOfSigns, AHeldCounterWaitsForItsGapAlsoOverALoad) {
  Start("levelext", "win_ofchest_ext");
  GotoRoom("mg_ofchest_ext");
  LetTimePass(2);
  Press({"symbol3", "arrow_light1", "symbol3", "symbol8"});
  EXPECT_EQ(Play({"root progress.ext.win_ofchest_ext.state"}), "[8,0,4,1,2,9,11,10,7,12,6,5]");
  Restart();
  EXPECT_TRUE(IsHeld());
  EXPECT_NEAR(Get("spr_ofchest_ext_symbol4").ang, -0.52, 0.01);  // one cell short of home
  Press({"arrow_light2", "symbol3"});
  EXPECT_FALSE(IsHeld());
}

TEST_F(RingOfSigns, TheHandTurnsItByACounter) {
  Start("levelscr", "win_ofchest_ext_scr");
  Play({"hold spr_ofchest_ext_symbol1", "move 297 335", "wait 1", "release", "wait 1"});  // from the third cell
  EXPECT_EQ(Play({"root progress.scr.win_ofchest_ext_scr.state"}), "[12,6,5,8,3,4,1,2,9,11,10,7]");
}

TEST_F(RingOfSigns, AHeldArrowGoesOnTurning) {
  Start("levelscr", "win_ofchest_ext_scr");
  Play({"hold spr_ofchest_ext_arrow_light1", "wait 1", "release", "wait 1"});
  EXPECT_EQ(Play({"root progress.scr.win_ofchest_ext_scr.state"}), "[7,12,6,5,8,3,4,1,2,9,11,10]");
}

TEST_F(RingOfSigns, EightPressesExchangeTwoCounters) {
  Start("levelscr", "win_ofchest_ext_scr");
  for (std::string piece :
       {"likeness4", "symbol2", "likeness6", "symbol12", "likeness7", "symbol2", "likeness8", "symbol12"})
    Calmly({"press " + ((piece[0] == 'l' ? "obj_ofchest_ext_" : "spr_ofchest_ext_") + piece)});
  EXPECT_EQ(Play({"root progress.scr.win_ofchest_ext_scr.state"}), "[6,5,8,3,4,1,12,9,11,10,7,2]");
}

TEST_F(RingOfSigns, AReplayBeginsAnew) {
  Start("levelscr", "win_ofchest_ext_scr");
  Press({"symbol3", "arrow_light1"});
  EXPECT_TRUE(IsHeld());
  Restart();
  EXPECT_FALSE(IsHeld());
}

// A counter by its number, or so many turns forward or back.
std::vector<Move> RingOfSignsSolution() {
  std::vector<Move> moves;
  std::istringstream steps(
      "10 ---- 9 -- 9 - 7 +++ 7 +++ 10 - 12 --- 11 --- 11 --- 8 ++++++ 8 ++ 2 ++++ 2 ++ 6 ++++++ 6 12 + 1 -- 5 ---- 5 "
      "-- 1");
  for (std::string step; steps >> step;)
    if (std::isdigit(step[0])) moves.push_back({"spr_ofchest_ext_symbol" + step});
    else
      moves.insert(moves.end(), step.size(),
                   {step[0] == '+' ? "spr_ofchest_ext_arrow_light1" : "spr_ofchest_ext_arrow_light2"});
  return moves;
}

const Solution ofchest_ext("win_ofchest_ext", RingOfSignsSolution());
}  // namespace
