// What the walk through the chapter leaves out inside the pirates' hut.
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class PiratesHut : public Game {
 protected:
  int TileAfterPressing(int tile) {
    Calmly({"press spr_stash_tile_" + std::to_string(tile) + "_front"});
    return EventRecord("win_stash")["tile"].Int();
  }
};

TEST_F(PiratesHut, OnlyTheTileThatThrowsTheShadowTurns) {
  Start("levelext", "win_stash", "advanced");
  Calmly({"press gzz_hutroom_ext_stash"});
  EXPECT_EQ(TileAfterPressing(2), 2);
  EXPECT_EQ(TileAfterPressing(4), 2);
  EXPECT_EQ(TileAfterPressing(17), 2);
  EXPECT_EQ(TileAfterPressing(3), 3);
  EXPECT_FALSE(IsEventDone("win_stash"));
}

TEST_F(PiratesHut, WhoComesBackFindsWhatWasLeftAndTheWayAboard) {
  Start("levelext", "use_coin", "advanced");
  Calmly({"press obj_int_button_map_button", "press obj_map_screen_4_hutroom_ext_marker"});
  Play({"until room = rm_hutroom_ext 3", "wait 3"});
  EXPECT_FALSE(Exists("anm_hutroom_ext_girl"));
  Calmly({"press spr_hutroom_ext_collect_morph_item", "press gzz_hutroom_ext_stash", "press spr_stash_collect2",
          "press grm_hutroom_ext_schooner"});
  Play({"until room = rm_schooner 30"});
}

// The tiles are numbered in the order in which one shows the shadow of the next.
std::vector<Move> StashSolution() {
  std::vector<Move> moves;
  for (int tile = 2; tile <= 17; ++tile) moves.push_back({"spr_stash_tile_" + std::to_string(tile) + "_front"});
  return moves;
}

const Solution stash("win_stash", StashSolution());
}  // namespace
