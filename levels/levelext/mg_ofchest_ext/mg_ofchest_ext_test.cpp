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
