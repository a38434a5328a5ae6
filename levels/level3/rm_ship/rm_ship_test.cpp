// The ship lies at her quay, and still in the performance mode, while what happens on board goes on.
#include "shared/game_mode.hpp"
#include "tests/game.hpp"

namespace {
using Aboard = Game;

TEST_F(Aboard, ThingsAreWhereThePictureShowsThem) {
  Start("level3", "get_druidsymbol1", "advanced");
  Play({"press 511 440", "until event get_druidsymbol1 = done 5"});
}

TEST_F(Aboard, TheHullRestsInThePerformanceMode) {
  Start("level3", "use_sleepingpotionpulverizer", "advanced");
  ReduceEffects();
  UpdatePerformanceMode();
  Play({"wait 1"});
  double frame = Get("anm_ship_rearplane").frame;
  Play({"drag inv_sleepingpotionpulverizer obj_ship_use_sleepingpotionpulverizer",
        "until event use_sleepingpotionpulverizer = done 15"});
  EXPECT_EQ(Get("anm_ship_rearplane").frame, frame);
}
}  // namespace
