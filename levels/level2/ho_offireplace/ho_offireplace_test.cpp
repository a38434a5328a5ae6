// Picks flowers in a hurry, tries the wrong socket, and leaves the game on the way.
#include "tests/presses.hpp"

namespace {
class Hearth : public Game {
 protected:
  void Pick(int first, int last) {
    for (int i = first; i <= last; ++i) Play({"press spr_offireplace_flower" + std::to_string(i), "wait 0.1"});
    Play({"wait 4"});
  }
  void Carry(int amulet, const std::string& place) {
    Play({"drag spr_offireplace_taskpanel_amulet" + std::to_string(amulet) + " " + place, "wait 2.5"});
  }
  Value Used() { return Root()["progress"]["scr"]["win_offireplace_scr"]["used"]; }
};

TEST_F(Hearth, EveryFifthFlowerFreesAnAmuletForItsOwnSocket) {
  Start("levelscr", "opn_offireplace_scr", "advanced");
  Play({"wait 2"});
  Pick(11, 15);
  EXPECT_FALSE(TakesPress("spr_offireplace_taskpanel_amulet2"));
  Carry(1, "gzz_offireplace_fireplacechest");
  Carry(1, "obj_fireplacechest_apply2");
  EXPECT_EQ(Used(), Value(Value::List{false, false, false}));
  Carry(1, "obj_fireplacechest_apply1");
  EXPECT_EQ(Used(), Value(Value::List{true, false, false}));

  Restart();
  Play({"wait 2"});
  Pick(1, 5);
  Pick(6, 10);
  Carry(3, "gzz_offireplace_fireplacechest");
  Carry(3, "obj_fireplacechest_apply3");
  Carry(2, "obj_fireplacechest_apply2");
  Restart();
  Play({"wait 2", "press gzz_offireplace_fireplacechest", "wait 1", "press spr_fireplacechest_bloodbadge1",
        "until room = rm_mysteryroom 8"});
}
}  // namespace
