// The near misses of the two puzzles before the castle, and what the bridge leaves behind.
#include "shared/progress.hpp"
#include "shared/zones.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using BeforeTheCastle = Game;

// Rows 1 and 3 are pressed right to left, which must count as well. In row 4 the pair 1 and 3 is
// wrong and both are let go, so 4_4 is the first press of a new pair and nothing is won yet. The
// 4_1 after it completes 1 and 4.
TEST_F(BeforeTheCastle, AWrongPairInTheLastRowKeepsThePlateShutAndCostsNothing) {
  Start("level3", "win_signplate", "advanced");
  Calmly({"press gzz_infrontofcastle_signplate"});
  PressEach("obj_signplate_mmg_button", {"1_4", "1_1", "2_1", "2_2", "3_2", "3_3", "4_1", "4_3", "4_4"});
  EXPECT_FALSE(IsEventDone("win_signplate"));
  PressEach("obj_signplate_mmg_button", {"4_1"});
  EXPECT_TRUE(Get("spr_signplate_gear2").input);
}

// Pressing chip 5 twice must leave nothing selected, or the next press would already exchange it.
// The eight exchanges that follow bring all chips home except 11 and 12, so only the last pair
// wins.
TEST_F(BeforeTheCastle, TheMedallionStaysShutWhileTwoChipsAreExchanged) {
  Start("level3", "win_shotdown", "advanced");
  Calmly({"press gzz_infrontofcastle_shotdown"});
  PressEach("spr_shotdown_mmg_chip", {"5", "5"});  // taken and put down again
  PressEach("spr_shotdown_mmg_chip",
            {"1", "2", "2", "4", "4", "7", "5", "8", "6", "10", "8", "12", "9", "12", "10", "12"});
  EXPECT_FALSE(IsEventDone("win_shotdown"));
  PressEach("spr_shotdown_mmg_chip", {"11", "12"});
  EXPECT_TRUE(Get("spr_shotdown_beltbagkey").input);
}

// The fang's pick-up is undone in the record and the game restarted, so that the fang lies in the
// winch again. The fall closes the close-up, and the test expects it to be open again afterwards.
TEST_F(BeforeTheCastle, TheWinchComesBackForAFangThatStillLiesThere) {
  Start("level3", "clk_lever", "advanced");
  EventRecord("get_fang")["done"] = 0;
  Restart();
  Calmly({"press gzz_infrontofcastle_bridgemechanism", "press obj_bridgemechanism_clk_lever"});
  Play({"until event clk_lever = done 9", "wait 1"});
  EXPECT_EQ(GetCurrentSubRoom(), "zz_bridgemechanism");
}

// One pair for each row, as in the puzzle's PAIRS. The order within a pair is free, as 3_3 before
// 3_2 shows.
const Solution signplate("win_signplate",
                         Presses("obj_signplate_mmg_button", {"1_1", "1_4", "2_1", "2_2", "3_3", "3_2", "4_1", "4_4"}));

// Nine exchanges, each bringing its first chip home: after 1 and 2, chip 1 stands at place 1 and
// chip 2 at place 7, from where 2 and 4 takes it to place 2. Chip 3 starts at home and is not
// pressed.
const Solution shotdown("win_shotdown",
                        Presses("spr_shotdown_mmg_chip", {"1", "2", "2", "4", "4", "7", "5", "8", "6", "10", "8", "12",
                                                          "9", "12", "10", "12", "11", "12"}));
}  // namespace
