// What the walk leaves out in Redbeard's house: where Redbeard is, and wrong moves at the portrait and the safe.
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using RedbeardsHouse = Game;

TEST_F(RedbeardsHouse, ItsOwnerStandsInTheDoorOnceHeHasComeHome) {
  auto owners = [] {
    return (Get("obj_redbeardhouse_after").visible && Get("house_redbeard").visible) +
           Get("anm_redbeardhouse_use_rapier").visible;
  };
  Start("levelext", "see_locked", "advanced");
  EXPECT_EQ(owners(), 0);
  StartAnew("levelext", "use_rapier2", "advanced");
  EXPECT_EQ(owners(), 1);
}

TEST_F(RedbeardsHouse, NobodyTalksToIlvesaOnceItsOwnerIsHomeNorIsSentToHer) {
  auto forget_to_ask = [] { EventRecord("see_locked")["done"] = 0; };
  auto expect_silence = [] {
    EXPECT_TRUE(IsEventDone("see_locked"));
    EXPECT_FALSE(Exists("obj_redbeardhouse_clk_locked") || Exists("obj_redbeardhouse_clk_locked_pers"));
  };
  Start("levelext", "see_returnvillain", "advanced");
  forget_to_ask();
  Play({"until exists obj_int_dialog_video_skip = true 5", "wait 1", "press obj_int_dialog_video_skip",
        "until event see_returnvillain = done 5"});
  expect_silence();
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_phrase_after_returnvillain");
  forget_to_ask();
  Restart();
  expect_silence();
}

TEST_F(RedbeardsHouse, PortraitTakesEachPieceOnlyInItsOwnPlace) {
  auto drag = [&](int piece, int spot) {
    Play({"drag spr_portrait_piece_" + std::to_string(piece) + " spr_portrait_piece_used" + std::to_string(spot),
          "wait 0.5"});
  };
  Start("levelext", "win_portrait", "advanced");
  Calmly({"press gzz_redbeardhouse_portrait"});
  for (int piece = 1; piece < 8; ++piece) drag(piece, piece);
  double on_shelf = Get("spr_portrait_piece_8").pos_y;
  drag(8, 7);
  EXPECT_EQ(Get("spr_portrait_piece_8").pos_y, on_shelf);
  EXPECT_FALSE(IsEventDone("win_portrait"));
  Restart();
  Calmly({"press gzz_redbeardhouse_portrait"});
  drag(8, 8);
  Play({"wait 3", "press spr_portrait_safecode", "wait 3"});
  EXPECT_TRUE(IsInBar("inv_safecode"));
}

TEST_F(RedbeardsHouse, SafeCountsAStrayThreeAsANewBeginning) {
  auto press = [](std::string buttons) { PressByLetter("spr_safe_button", buttons); };
  Start("levelext", "clk_safe_ext", "advanced");
  Calmly({"press gzz_redbeardhouse_safe"});
  press("322142113");
  EXPECT_FALSE(IsEventDone("clk_safe_ext"));
  press("32214213");
  EXPECT_TRUE(IsEventDone("clk_safe_ext"));
}

std::vector<Move> PortraitSolution() {
  std::vector<Move> moves;
  for (int piece = 1; piece <= 8; ++piece)
    moves.push_back({"spr_portrait_piece_" + std::to_string(piece), "spr_portrait_piece_used" + std::to_string(piece)});
  return moves;
}

const Solution portrait("win_portrait", PortraitSolution());
}  // namespace
