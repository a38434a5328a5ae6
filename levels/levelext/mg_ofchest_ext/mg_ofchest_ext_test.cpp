// The Ring of Signs: a held counter goes back only into a gap, and only the story remembers the ring.
#include "shared/rooms.hpp"
#include "tests/presses.hpp"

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
}  // namespace
