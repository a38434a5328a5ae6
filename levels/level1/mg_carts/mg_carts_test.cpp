// The cart's lock: how one is caught, what just isn't upright, and what a skip leaves behind.
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class Carts : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("level1", "win_carts", "advanced");
    Calmly({"press gmg_foresthut_carts"});
  }
  // "3 3_2": the third stone to ring 3, spoke 2.
  void Step(std::vector<std::string> steps) {
    for (auto& step : steps) {
      Play({"press spr_carts_stone" + step.substr(0, 1)});
      Calmly({"press " + Children("obj_carts_point" + step.substr(2)).at(0)});
    }
  }

  std::string Saved(const std::string& field) { return Play({"root progress.std.win_carts." + field}); }
};

TEST_F(Carts, WhoMeetsTheSweepersBeginsAgain) {
  const std::vector<std::string> CAUGHT[] = {
      {"2 2_2"},                                      // steps where they go
      {"1 1_2", "3 3_2"},                             // waits where they come
      {"1 1_2", "1 1_1", "1 1_2", "2 2_2", "2 3_2"},  // passes them
  };
  for (auto steps : CAUGHT) {
    Step({steps.begin(), steps.end() - 1});
    EXPECT_EQ(Saved("stones_state") == "[[1,1],[2,1],[3,1]]", steps.size() == 1) << "not caught yet";
    Step({steps.back()});
    EXPECT_EQ(Saved("stones_state"), "[[1,1],[2,1],[3,1]]") << steps.back();
    EXPECT_EQ(Saved("cursor_state"), "3");
  }
}

TEST_F(Carts, TheArrowsTellWhereTheSweepersGo) {
  for (std::string step : {"1 1_2", "1 1_1", "1 1_2", "1 1_1", "1 1_2"}) {
    int ring = std::stoi(Saved("cursor_state"));
    bool out = Get("spr_carts_next1").ang == 0;
    Step({step});
    EXPECT_EQ(std::stoi(Saved("cursor_state")), out ? ring + 1 : ring - 1);
  }
}

TEST_F(Carts, ASkipOpensTheDiscsWhichSnapOnlyWhenNearlyUpright) {
  Play({"press spr_carts_stone3"});
  SkipPuzzle();
  EXPECT_FALSE(Exists("spr_carts_move_1"));
  EXPECT_FALSE(TakesPress("spr_carts_stone3"));
  for (auto [disc, turn] : {std::pair{"2", -1.2}, {"3", -3.0 - 4 * M_PI}, {"4", -0.3}, {"5", -1.03}})
    EXPECT_EQ(TurnByHand("spr_carts_round" + std::string(disc), turn), "ok");
  Restart();
  EXPECT_FALSE(IsEventDone("win_carts"));
  EXPECT_TRUE(Get("spr_carts_stone1_light").visible) << "it lies on the golden spoke";
  EXPECT_EQ(Get("spr_carts_round3").ang, 0);
  EXPECT_NEAR(Get("spr_carts_round5").ang, 0.3, 0.02);
  ResetPuzzle();
  EXPECT_EQ(Saved("current_stage"), "2");
  EXPECT_EQ(Get("spr_carts_round3").ang, 3);
  SkipPuzzle();
  EXPECT_EQ(Play({"until event see_open_cart = done 8", "zones"}), "zz_cart");
}

// A stone, and which of its markers; then the discs.
std::vector<Move> CartsSolution() {
  std::vector<Move> moves;
  for (std::string step : {"3 1", "3 3", "1 1", "3 3", "1 3", "1 3", "2 2", "3 1", "2 2", "2 3", "2 3"})
    moves.insert(moves.end(), {{"spr_carts_stone" + step.substr(0, 1)}, {"spr_carts_move_" + step.substr(2)}});
  for (auto [disc, turn] : {std::pair{"2", -1.0}, {"3", -3.0}, {"4", -0.45}, {"5", -1.33}})
    moves.push_back({.object = "spr_carts_round" + std::string(disc), .turn = turn});
  return moves;
}

const Solution carts("win_carts", CartsSolution());
}  // namespace
