// Picks flowers in a hurry, tries the wrong socket, and leaves the game on the way.
#include "tests/replayed_search.hpp"

namespace {
// Plays the hearth through the replayed search, with two loads on the way. Pick presses a run of
// flowers faster than their sparks fly and then waits for the shutter; Carry drags an amulet to a
// place, and Used reads the saved flags that the checks compare.
class Hearth : public ReplayedSearch {
 protected:
  void Pick(int first, int last) {
    for (int i = first; i <= last; ++i) Play({"press spr_offireplace_flower" + std::to_string(i), "wait 0.1"});
    Play({"wait 4"});
  }
  void Carry(int amulet, const std::string& place) {
    Calmly({"drag spr_offireplace_taskpanel_amulet" + std::to_string(amulet) + " " + place});
  }
  Value Used() { return Record()["used"]; }
};

TEST_F(Hearth, EveryFifthFlowerFreesAnAmuletForItsOwnSocket) {
  Enter("offireplace");
  // The last five flowers free the first amulet: the number of finds counts, not which flowers
  // they are.
  Pick(11, 15);
  EXPECT_FALSE(Takes("taskpanel_amulet2"));
  Carry(1, "gzz_offireplace_fireplacechest");
  EXPECT_EQ(Used(), Value(Value::List{false, false, false})) << "the chest's gate only opens";
  Carry(1, "obj_fireplacechest_apply1");
  EXPECT_EQ(Used(), Value(Value::List{true, false, false}));

  ComeBack();
  Pick(1, 5);
  Pick(6, 10);
  Calmly({"press gzz_offireplace_fireplacechest"});
  // The third amulet on the second socket must leave the flags as they were.
  Carry(3, "obj_fireplacechest_apply2");
  EXPECT_EQ(Used(), Value(Value::List{true, false, false}));
  Carry(3, "obj_fireplacechest_apply3");
  Carry(2, "obj_fireplacechest_apply2");
  ComeBack();
  // All three amulets were on before the load, so the lid must already be open and the badge
  // ready.
  Play({"press gzz_offireplace_fireplacechest", "wait 1", "press spr_fireplacechest_bloodbadge1"});
  ExpectWon();
}
}  // namespace
