// What the walk leaves out in the secret dungeon: a near miss at the Relief, and breaks in its puzzle.
#include "shared/progress.hpp"
#include "tests/presses.hpp"

namespace {
class SecretDungeon : public Game {
 protected:
  void Arrows(std::string_view buttons) { PressByLetter("obj_basrelief_button_", buttons, 0.5); }
};

TEST_F(SecretDungeon, OpensTheReliefOnlyWhenItIsWholeAndKeepsItsTilesMeanwhile) {
  const std::string SOLUTION = "47366721163";
  Start("level2", "win_basrelief", "advanced");
  Play({"wait 2", "press gzz_secretdungeon_basrelief", "wait 2"});
  Arrows(SOLUTION.substr(0, SOLUTION.size() - 1));
  Arrows("111");  // once round
  Play({"wait 3"});
  EXPECT_FALSE(IsEventDone("win_basrelief"));
  Restart();
  Play({"wait 2", "press gzz_secretdungeon_basrelief", "wait 2"});
  Arrows(SOLUTION.substr(SOLUTION.size() - 1));
  Play({"wait 3", "press spr_basrelief_flameblade", "wait 2"});
  EXPECT_TRUE(IsEventDone("get_flameblade"));
}
}  // namespace
