// What the walk through the chapter leaves out in the castle yard.
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/zones.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using CastleYard = Game;

// Each piece to its own slot. The exchanges bring the third and the last one there.
std::vector<Move> StoresSolution() {
  // The order counts, for each move also shifts the piece it meets. Piece 1 goes from slot 3 to
  // slot 1 and sends piece 2 to slot 3; then piece 2 goes to slot 2 and sends piece 3 home. The
  // tenth move exchanges 11 and 12.
  std::vector<Move> moves;
  for (auto piece : {"1", "2", "4", "5", "6", "7", "8", "9", "10", "11"})
    moves.push_back({std::string("spr_stores_mmg_detail") + piece, std::string("obj_stores_mmg_appply") + piece});
  return moves;
}

const Solution stores("win_stores", StoresSolution());

TEST_F(CastleYard, TobinCallsWhoPressesHimButNotWhoLooksAtTheSky) {
  Start("level2", "see_prisonerinpads", "advanced");
  Calmly({"press 900 120"});
  // Frame 0 shows that the press on the sky has not started the film. The next press hits Tobin,
  // and one second takes the film past its first frame.
  EXPECT_EQ(Get("anm_castleyard_prisonerinpads").frame, 0);
  Play({"press 560 480", "wait 1"});
  EXPECT_GT(Get("anm_castleyard_prisonerinpads").frame, 0);
}

TEST_F(CastleYard, TobinThanksWhoHasLeftHisCoinAsSoonAsTheCloseUpIsShut) {
  Start("level2", "use_prisonersmark", "advanced");
  Calmly({"press gzz_castleyard_boots"});
  UseItem("prisonersmark", "obj_boots_use_prisonersmark");
  // The scene of thanks must not break into the open close-up, even three seconds after its event.
  Calmly({"wait 3"});
  EXPECT_EQ(GetCurrentSubRoom(), "zz_boots");
  Play({"press subroom_input", "until get dlg_castleyard_liberated.alp = 1 6"});
  EXPECT_TRUE(Exists("gzz_castleyard_boots"));
}

TEST_F(CastleYard, TheEffectsOfCloseUpsRestInThePerformanceModeToo) {
  Start("level2", "get_badgepart1", "advanced");
  // Checked first, so that the false below comes from the mode and not from a light that never
  // ran.
  EXPECT_TRUE(Get("anm_carriage_light").active);
  ReduceEffects();
  UpdatePerformanceMode();
  EXPECT_FALSE(Get("anm_carriage_light").active);
}

TEST_F(CastleYard, TheCupboardStaysShutWhileTwoTilesAreExchanged) {
  Start("level2", "win_stores", "advanced");
  Calmly({"press gzz_castleyard_stores"});
  std::vector<Move> moves = StoresSolution();
  // Without the last move piece 11 stands in slot 12 and piece 12 in slot 11.
  moves.pop_back();
  for (auto& move : moves) Calmly({move.AsCommand()});
  EXPECT_FALSE(IsEventDone("win_stores"));
  EXPECT_FALSE(Get("spr_stores_diamondradiant").input);
  Play({"drag spr_stores_mmg_detail11 obj_stores_mmg_appply11", "wait 1.4"});
  // The finale lights the picture before it shrinks the board, so at 1.4 seconds the scale is
  // still whole.
  EXPECT_EQ(Get("obj_stores_mmg").scale_x, 1) << "one sees what one has won";
  Calmly({"wait 0"});
  EXPECT_TRUE(IsEventDone("win_stores"));
  EXPECT_TRUE(Get("spr_stores_diamondradiant").input);
}

TEST_F(CastleYard, TheEmptyOilCanPointsAtTheBarrelOnceThatIsOpen) {
  Start("level2", "use_chisel", "advanced");
  Calmly({"press gzz_castleyard_stores", "press bbt_stores_oilcan"});
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_stores_oilcan");
  UseItem("chisel", "obj_stores_use_chisel");
  // The chisel's row has erased bbt_stores_oilcan, so the other text has to answer now.
  Calmly({"press bbt_stores_oilcan_after"});
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_stores_oilcan_after");
}
}  // namespace
