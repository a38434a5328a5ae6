// The ship lies at her quay, and still in the performance mode, while what happens on board goes on.
#include "shared/game_mode.hpp"
#include "tests/presses.hpp"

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

TEST_F(Aboard, CalumAnswersOnlyOnceHeIsThere) {
  for (auto [from, is_there] : {std::pair{"see_meetingkalum", false}, {"use_fixedlocket", true}}) {
    Start("level3", from, "advanced");
    Calmly({"hold inv_relic3", "move 470 370", "release"});
    EXPECT_EQ(Get("txt_int_blackbartext").text == "bbt_ship_use_fixedlocket_use_relic3", is_there) << from;
  }
}

TEST_F(Aboard, CalumSendsMeBackOnceTheCastleBurnsOnTheHorizon) {
  Start("level3", "get_fang", "advanced");
  Calmly({"press obj_int_button_map_button", "press obj_map_screen_3_harbor_marker"});
  EXPECT_TRUE(Get("obj_harbor_ablaze").visible);
  Calmly({"press grm_harbor_ship", "press bbt_ship_calum"});
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_ship_calum");
}
}  // namespace
