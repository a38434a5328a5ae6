// What the walk leaves out in the settlement: blocked and nearly right moves at the saloon's lock.
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using Settlement = Game;

TEST_F(Settlement, ChipsSlideOnlyIntoFreeCellsAndStayThere) {
  const std::string ARROW = "press spr_saloondoor_mmg_arrow_";
  auto row_of_3 = [] { return Get("spr_saloondoor_mmg_chip3").pos_y; };
  Start("levelext", "win_saloondoor", "advanced");
  Play({"press gzz_piratesettlement_saloondoor", "wait 2", "press spr_saloondoor_mmg_chip3"});
  EXPECT_NE(Command(ARROW + "right"), "ok");
  Play({ARROW + "down", "wait 1", "press spr_saloondoor_mmg_chip5"});
  EXPECT_NE(Command(ARROW + "up"), "ok");
  Restart();
  Calmly({"press gzz_piratesettlement_saloondoor"});
  EXPECT_EQ(row_of_3(), 0);
  ResetPuzzle();
  EXPECT_LT(row_of_3(), 0);

  // Every chip in a groove's end is not enough.
  Play({"press spr_saloondoor_mmg_chip3", ARROW + "down", "wait 1", ARROW + "up", "wait 4"});
  EXPECT_FALSE(IsEventDone("win_saloondoor"));
}

// A chip, and the first letters of its arrows.
std::vector<Move> SaloonDoorSolution() {
  const std::map<char, std::string> ARROW = {{'d', "down"}, {'r', "right"}, {'u', "up"}, {'l', "left"}};
  std::vector<std::string> presses;
  for (char step : std::string("3d4dr3r5uu3u4l1d4ld1ll3dru2ulu6ur1r5d6d1r5rd1llu"))
    presses.push_back(ARROW.contains(step) ? "arrow_" + ARROW.at(step) : std::string("chip") + step);
  return Presses("spr_saloondoor_mmg_", presses);
}

const Solution saloondoor("win_saloondoor", SaloonDoorSolution());
}  // namespace
