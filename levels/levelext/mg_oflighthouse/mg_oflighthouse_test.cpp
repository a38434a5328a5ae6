// The Lighthouse Lock: one line shows at a time, and a like plate is not a like mark.
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using LighthouseLock = Game;
// Checks what the eyes uncover, which marks go and what a restart and a reset keep, then solves
// the lock by its lids alone, without opening an eye.
const std::string TILE = "spr_oflighthouse_tile_";

TEST_F(LighthouseLock, OneLineShowsAndOnlyEqualMarksGo) {
  Start("levelscr", "win_oflighthouse_scr");
  Play({"press spr_oflighthouse_eye3", "press spr_oflighthouse_eye8"});
  EXPECT_EQ(Get(TILE + "3_1").alp, 1);
  EXPECT_EQ(Get(TILE + "5_3").alp, 0);

  // Marks 13 and 12 share plate 1 but aren't equal, so both stay and 2_3 is now the selected one,
  // waiting for its like at 1_3.
  Play({"press " + TILE + "3_3", "press " + TILE + "2_3", "wait 1"});
  EXPECT_TRUE(Get(TILE + "2_3").visible);
  Calmly({"press " + TILE + "1_3"});
  Restart();
  EXPECT_FALSE(Get(TILE + "2_3").visible);
  EXPECT_TRUE(Get(TILE + "3_3").visible);

  ResetPuzzle();
  EXPECT_TRUE(Get(TILE + "2_3").visible);
}

const Solution oflighthouse("win_oflighthouse",
                            Presses("spr_oflighthouse_tile_",
                                    {"2_2", "4_1", "1_3", "2_3", "3_3", "5_3", "4_4", "5_2", "2_1", "3_2", "4_2",
                                     "5_4", "2_4", "5_1", "1_4", "4_5", "1_2", "3_4", "3_5", "4_3", "3_1", "5_5"}));
}  // namespace
