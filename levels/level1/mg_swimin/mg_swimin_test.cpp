// The river: what bumps cost, where a load goes on, and that nothing of a lost trip outlives it.
#include "shared/chapter.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class River : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("levelscr", "win_swimin_scr", "casual");
  }
  std::string Saved(const std::string& field) { return Play({"root progress.scr.win_swimin_scr." + field}); }
  void DriftTo(int barrier, double ahead_of_boat) {
    std::string name = "spr_swimin_barrier_" + std::to_string(barrier);
    for (int i = 0; i < 3000 && !(Exists(name) && Get(name).pos_y >= Get("obj_swimin_boat").pos_y - ahead_of_boat); ++i)
      LetTimePass(0.02);
  }
};

TEST_F(River, ABumpCostsOneLifeAndALoadGoesBackTenSteps) {
  DriftTo(3, 220);
  Play({"press spr_swimin_left", "wait 0.5"});
  EXPECT_EQ(Saved("health"), "3") << "the rock is missed by a hair";
  EXPECT_FALSE(TakesPress("spr_swimin_left"));
  DriftTo(8, 0);
  EXPECT_EQ(Saved("health"), "2") << "the island comes too soon after the rock to count";
  EXPECT_EQ(Saved("current_time"), "10");
  Restart();
  EXPECT_EQ(Get("obj_swimin_boat").pos_x, 356);
  EXPECT_EQ(Get("spr_swimin_damage_1").alp, 0);
  EXPECT_EQ(Get("spr_swimin_damage_2").alp, 1);
  EXPECT_TRUE(Get("spr_swimin_barrier_1").res.ends_with("island"));
}

TEST_F(River, OneLaneIsChangedAtATime) {
  Play({"press spr_swimin_left", "wait 1"});
  Point arrow = PositionOnField("spr_swimin_right");
  Play({"press spr_swimin_right", "wait 0.15", "press " + NumberText(arrow.x) + " " + NumberText(arrow.y), "wait 1"});
  EXPECT_EQ(Get("obj_swimin_boat").pos_x, 512);
}

TEST_F(River, ItsTwinGoesBackBeyondTheStart) {
  Play({"wait 3"});
  Restart();
  Play({"wait 4"});
  EXPECT_FALSE(Exists("spr_swimin_barrier_1"));
  Play({"wait 10"});
  EXPECT_TRUE(Exists("spr_swimin_barrier_1"));
}

TEST_F(River, TheThirdBumpBeginsAgainEvenInTheMiddleOfALaneChange) {
  DriftTo(13, 125);
  EXPECT_EQ(Saved("health"), "1");
  Play({"press spr_swimin_right", "wait 1.5"});
  EXPECT_EQ(Saved("health"), "3");
  EXPECT_EQ(Children("obj_swimin_blocks").size(), 0u);
  for (auto* shown : {"mg_swimin", "obj_swimin_arrows", "spr_swimin_damage_1", "spr_swimin_damage_3"})
    EXPECT_EQ(Get(shown).alp, 1) << shown;
  EXPECT_EQ(Get("obj_swimin_boat").pos_x, 512);
  EXPECT_EQ(Get("obj_swimin_arrows").pos_x, 512);
  EXPECT_FALSE(InputIsLocked());
}

TEST_F(River, StandsStillWhileItsRulesAreRead) {
  Play({"wait 3", "press spr_int_button_info_panel", "wait 0.5"});
  std::string reached = Saved("current_time");
  Play({"wait 7"});
  EXPECT_EQ(Saved("current_time"), reached);
  Play({"press 512 384", "wait 7"});
  EXPECT_NE(Saved("current_time"), reached);
}

TEST_F(River, BeginsWhenTheNoteIsReadAndLeavesTheWayBackOpen) {
  Start("level1", "use_mgmap", "advanced");
  Play({"press gzz_foresthut_boat", "wait 1", "drag inv_mgmap obj_boat_use_mgmap", "wait 20"});
  EXPECT_EQ(Play({"room"}), "rm_foresthut");
  Play({"press 512 384", "wait 12"});
  EXPECT_TRUE(Exists("spr_swimin_barrier_1"));
  Play({"wait 200", "press obj_int_button_skip_button", "until room = rm_castlewall 2", "wait 1",
        "press obj_int_button_map_button", "wait 1"});
  EXPECT_FALSE(Get("spr_map_screen_1_lighthouse_marker_blocked").visible);
}

// From the start: each arrow once the barrier of that number has gone by.
std::vector<Move> RiverSolution() {
  std::vector<Move> moves{{"obj_int_button_reset_impl"}, {"spr_swimin_left"}};
  const std::pair<int, std::string> TURNS[] = {{3, "right"}, {8, "right"}, {10, "left"},  {11, "right"},
                                               {13, "left"}, {16, "left"}, {20, "right"}, {21, "right"},
                                               {23, "left"}, {25, "right"}};
  for (auto& [number, side] : TURNS) {
    auto gone_by = [barrier = "spr_swimin_barrier_" + std::to_string(number)] {
      return Exists(barrier) && Get(barrier).pos_y > Get("obj_swimin_boat").pos_y + 130;
    };
    moves.push_back({.object = "spr_swimin_" + side, .when = gone_by});
  }
  moves.push_back({.object = "", .when = [] { return IsEventDone("win_swimin") || IsInMenu(); }});
  return moves;
}

const Solution swimin("win_swimin", RiverSolution());
}  // namespace
