// The Great Clock: where a gear may be dropped, and a finished compartment.
#include "tests/presses.hpp"

namespace {
class GreatClock : public Game {
 protected:
  void Open(int cover) { Calmly({"press spr_ofwatch_cover" + std::to_string(cover) + "_1"}); }
  // Answers whether it stays there.
  bool Carry(int gear, int place, double aside = 0) {
    std::string name = "spr_ofwatch_gear" + std::to_string(gear);
    Point to = PositionOnField("obj_ofwatch_place" + std::to_string(place));
    PointerMove(PositionOnField(name));
    PointerPress(PositionOnField(name));
    PointerMove({to.x + aside, to.y});
    PointerRelease({to.x + aside, to.y});
    LetTimePass(1.5);
    return PositionOnField(name) == to;
  }
};

TEST_F(GreatClock, AGearNeedsAFreePlaceInReachAndThreeAtHomeRunForGood) {
  Start("levelscr", "win_ofwatch_scr");
  EXPECT_FALSE(Carry(1, 16));
  Open(5);
  EXPECT_FALSE(Carry(1, 16, 20));
  EXPECT_TRUE(Carry(1, 16, 19));
  Open(1);
  EXPECT_FALSE(Carry(3, 15));
  EXPECT_FALSE(Carry(3, 16));
  for (auto [gear, place] : {std::pair{6, 17}, {2, 2}, {3, 3}, {1, 1}}) EXPECT_TRUE(Carry(gear, place));
  Restart();
  EXPECT_FALSE(Get("spr_ofwatch_cover1_1").input);
  EXPECT_TRUE(Get("anm_ofwatch_gears_1").playing);
}
}  // namespace
