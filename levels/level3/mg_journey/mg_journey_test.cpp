// The Sea Road: what ends a voyage, and what is kept of it.
#include "tests/game.hpp"
#include "tests/solution.hpp"

namespace {
class Journey : public Game {
 protected:
  void Peg(std::string moves) {
    const std::map<char, std::string> BUTTONS = {
        {'l', "left"}, {'r', "right"}, {'u', "up"}, {'d', "down"}, {'s', "stop"}};
    for (char move : moves) Play({"press spr_journey_buttons_" + BUTTONS.at(move), "wait 0.1"});
  }
  std::string StageAfter(std::string moves, size_t stay) {
    Play({"press spr_journey_buttons_reset"});
    Peg(moves);
    Play({"press spr_journey_buttons_play", "wait 12"});
    EXPECT_EQ(Children("obj_journey_queue").size(), stay) << moves;
    return Play({"root progress.scr.win_journey_scr.stage"});
  }
};

TEST_F(Journey, OnlyAnUntouchedShipThatEndsOnTheGoalGoesOn) {
  Start("levelscr", "win_journey_scr");
  EXPECT_EQ(StageAfter("lddddllld", 2), "1") << "without the pause";
  EXPECT_EQ(StageAfter("ldsdddllldu", 11), "1") << "on past the goal";
  EXPECT_EQ(Get("spr_journey_pers").pos_x, 630);
  EXPECT_EQ(StageAfter("ldrdddllld" + std::string(10, 'd') + "u", 0), "2") << "land and edge hold it; no 21st move";
  SameAfterLoad({"spr_journey_pers", "obj_journey_krakens2"}, "the second leg");
  EXPECT_EQ(Get("obj_journey_back").pos_y, -505);
}

TEST_F(Journey, AKrakenEndsTheVoyageOfAShipThatWaitsAtTheShore) {
  Start("levelscr", "win_journey_scr");
  Peg("rdddrssssssss");
  Play({"press spr_journey_buttons_play", "wait 3.6"});
  EXPECT_EQ(Children("obj_journey_queue").size(), 3);
  Play({"press spr_journey_buttons_left"});
  EXPECT_EQ(Get("spr_journey_kraken1").pos_x, 207);
}

TEST_F(Journey, ThePlanShowsInRedWhereTheyMeetBetweenTwoSquares) {
  Start("levelscr", "win_journey_scr");
  for (auto [moves, red] : {std::pair{"l", 0}, {"d", 0}, {"d", 3}, {"r", 3}}) {
    Peg(moves);
    EXPECT_EQ(Get("spr_journey_pers_planned").color_g<1, red> 0) << moves;
    for (size_t move = 1; move <= Children("obj_journey_queue").size(); ++move)
      EXPECT_EQ(Get("spr_journey_queue_button" + std::to_string(move)).color_g < 1, move == static_cast<size_t>(red));
  }
}

TEST_F(Journey, AMoveAgainstLandIsRedUntilAnotherTakesHerOn) {
  Start("levelscr", "win_journey_scr");
  for (auto [move, is_red] : {std::pair{"d", true}, {"l", false}, {"u", true}}) {
    Peg(move);
    Play({"wait 0.6"});
    EXPECT_EQ(Get("spr_journey_pers_planned").color_g < 1, is_red) << move;
    EXPECT_EQ(Get(Children("obj_journey_queue").back()).color_g < 1, is_red) << move;
    EXPECT_LT(Get("spr_journey_queue_button1").color_g, 1);
  }
}

TEST_F(Journey, NobodyLeavesTheVoyageByTheMap) {
  auto is_locked = [](std::string room) { return Get("spr_map_screen_3_" + room + "_marker_blocked").visible; };
  for (std::string from : {"win_journey", "get_fang"}) {
    Start("level3", from);
    Play({"wait 2", "press obj_int_button_map_button", "wait 2"});
    for (auto* room : {"harbor", "secretdungeon3"}) EXPECT_EQ(is_locked(room), from == "win_journey") << room;
  }
}

// Each leg is pegged out, then sailed.
std::vector<Move> JourneySolution() {
  return Presses("spr_journey_buttons_", {"left",  "down", "stop", "down",  "down",  "down",  "left", "left", "left",
                                          "down",  "play", "stop", "down",  "down",  "right", "stop", "stop", "right",
                                          "right", "down", "down", "right", "right", "down",  "play"});
}

const Solution journey("win_journey", JourneySolution());
}  // namespace
