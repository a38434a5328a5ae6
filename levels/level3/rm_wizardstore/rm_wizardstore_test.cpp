// What the walk leaves out in the wizard's store: wrong moves on the casket's lid, and a break.
#include <cmath>
#include <numbers>

#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using WizardStoreRoom = Game;

TEST_F(WizardStoreRoom, OpensTheCasketOnlyWhenTheLastTileIsHome) {
  const std::string TILE = "spr_tallrack_mmg_tile", BUTTON = "press spr_tallrack_mmg_button";
  auto quarters = [&](std::string tile) { return std::lround(Get(TILE + tile).ang * 2 / std::numbers::pi) % 4; };
  auto turn = [&](int tile, int times) {
    Play({"press " + TILE + std::to_string(tile)});
    while (times--) Play({BUTTON, "wait 0.5"});
  };
  Start("level3", "win_tallrack", "advanced");
  Calmly({"press gzz_wizardstore_tallrack"});
  Play({"press " + TILE + "1", BUTTON, "wait 1"});
  EXPECT_EQ(quarters("1"), 0) << "its corner is fixed";
  Play({"press " + TILE + "2", BUTTON, "wait 1", "press " + TILE + "2", BUTTON, "wait 1"});
  EXPECT_EQ(quarters("2"), 2) << "a second press has let it go";
  Play({"press " + TILE + "2", "press obj_int_button_reset_impl", "wait 1", BUTTON, "wait 1"});
  EXPECT_EQ(quarters("2"), 1);

  for (int tile : {2, 3, 6, 7, 11, 15}) turn(tile, 3);
  for (int tile : {9, 10}) turn(tile, 2);
  for (int tile : {5, 12}) turn(tile, 1);
  Play({"wait 3"});
  EXPECT_FALSE(IsEventDone("win_tallrack"));
  Restart();
  Calmly({"press gzz_wizardstore_tallrack"});
  turn(13, 1);
  Play({"wait 3", "press spr_tallrack_bluntcircularknife", "wait 3"});
  EXPECT_TRUE(IsInBar("inv_bluntcircularknife"));
}

// A tile, and the button once for each quarter it lacks.
std::vector<Move> TallRackSolution() {
  const std::string QUARTERS = "0330133022311030";
  std::vector<Move> moves;
  for (size_t tile = 0; tile < QUARTERS.size(); ++tile) {
    if (QUARTERS[tile] != '0') moves.push_back({"spr_tallrack_mmg_tile" + std::to_string(tile + 1)});
    moves.insert(moves.end(), QUARTERS[tile] - '0', Move{"spr_tallrack_mmg_button"});
  }
  return moves;
}

const Solution tallrack("win_tallrack", TallRackSolution());
}  // namespace
