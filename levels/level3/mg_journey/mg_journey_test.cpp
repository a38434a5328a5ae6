// The Sea Road: what ends a voyage, and what is kept of it.
#include "shared/lock.hpp"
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
  // Twenty moves take 10, so a wait of 12 sees the longest voyage to its end. However it ends, the
  // pegs must be gone.
  std::string StageAfter(std::string moves) {
    Peg(moves);
    Play({"press spr_journey_buttons_play", "wait 12"});
    EXPECT_TRUE(Children("obj_journey_queue").empty()) << moves;
    return Play({"root progress.scr.win_journey_scr.stage"});
  }
};

TEST_F(Journey, OnlyAnUntouchedShipThatEndsOnTheGoalGoesOn) {
  Start("levelscr", "win_journey_scr");
  EXPECT_EQ(StageAfter("lddddllld"), "1") << "without the pause";
  // The tenth move reaches the goal and the eleventh leaves it again.
  EXPECT_EQ(StageAfter("ldsdddllldu"), "1") << "on past the goal";
  EXPECT_EQ(Get("spr_journey_pers").pos_x, 630);
  // At the third move land lies to the right, so the ship waits as with a stop. It reaches the
  // goal on the tenth, the edge holds it there for ten more, and the final u is the 21st and isn't
  // taken.
  EXPECT_EQ(StageAfter("ldrdddllld" + std::string(10, 'd') + "u"), "2") << "land and edge hold it; no 21st move";
  SameAfterLoad({"spr_journey_pers", "obj_journey_krakens2"}, "the second leg");
  EXPECT_EQ(Get("obj_journey_back").pos_y, -505);
}

TEST_F(Journey, AKrakenEndsTheVoyageOfAShipThatWaitsAtTheShore) {
  Start("levelscr", "win_journey_scr");
  // The third d is the fourth move. Land holds the ship there, and the kraken gets it, so peg 4 is
  // the one that turns red.
  Peg("rdddrssssssss");
  Play({"press spr_journey_buttons_play", "until get spr_journey_queue_button4.color_g = 0.35 3"});
  EXPECT_TRUE(InputIsLocked());
  // The blot lasts 0.3, so by now the leg has been set back and the pegs deleted.
  Play({"wait 0.35"});
  EXPECT_TRUE(Children("obj_journey_queue").empty());
  EXPECT_EQ(Get("spr_journey_kraken1").pos_x, 207);
  Play({"press spr_journey_buttons_left"});
}

// The second start is the counter-check: the same two places must be blocked during the voyage and
// open after get_fang.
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
