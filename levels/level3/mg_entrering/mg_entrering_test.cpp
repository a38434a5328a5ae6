// The Smithy's Lock: ten seams are not twelve, and a reset is not saved.
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class SmithysLock : public Game {
 protected:
  // A digit presses that plate, a "t" the knob.
  void Press(std::string moves) {
    // The wait lets each move end before the next press: a swap takes 0.5, a turn 0.9, and the
    // input is locked meanwhile.
    for (char move : moves)
      Play({move == 't' ? "press spr_entrering_button" : std::string("press spr_entrering_plate") + move, "wait 1"});
  }
  int LitSeams() {
    return std::ranges::count(Children("obj_entrering_lights"), 1, [](auto& light) { return Get(light).alp; });
  }
};

// Plate 1 is turned first, then seven swaps bring every plate home. As a corner plate it has two
// seams, and both fail while it is turned, so ten are lit. Turning it back wins.
TEST_F(SmithysLock, OneTurnedPlateKeepsItShut) {
  Start("levelscr", "win_entrering_scr");
  EXPECT_EQ(LitSeams(), 2);
  Press("1t12243648597889");
  EXPECT_EQ(Play({"root progress.scr.win_entrering_scr.field_plates"}), "[1,2,3,4,5,6,7,8,9]");
  EXPECT_EQ(LitSeams(), 10);
  Press("1t");
  EXPECT_EQ(Play({"wait 4", "room"}), "rm_mysteryroom");
}

// Swaps 2 with 1 and turns 8. The reset shows the start without saving it, so a restart must bring
// back the lights of the moved board.
TEST_F(SmithysLock, ALoadBringsBackWhatWasThereBeforeAReset) {
  Start("levelscr", "win_entrering_scr");
  Press("218t");
  Looks moved = LooksOf({"obj_entrering_lights"});
  ResetPuzzle();
  EXPECT_NE(Differences(moved, LooksOf({"obj_entrering_lights"})), "");
  Restart();
  EXPECT_EQ(Differences(moved, LooksOf({"obj_entrering_lights"})), "");
}

// Seven swaps in pairs. No turn is needed, as the start has no turned plates.
const Solution entrering("win_entrering", Presses("spr_entrering_plate", {"1", "2", "2", "4", "3", "6", "4", "8", "5",
                                                                          "9", "7", "8", "8", "9"}));
}  // namespace
