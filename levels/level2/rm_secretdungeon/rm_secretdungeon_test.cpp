// What the walk leaves out in the secret dungeon: a near miss at the Relief, breaks in its puzzle, and what is heard.
#include "levels/common/puzzle/puzzle.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
// Starts the game at a chosen event of level2 and plays on by presses and items, then checks
// progress, sounds and what is visible. Arrows turns a string into presses of the Relief's
// buttons, one for each digit. The Solution at the end holds the presses that solve the puzzle.
class SecretDungeon : public Game {
 protected:
  void Arrows(std::string_view buttons) { PressByLetter("obj_basrelief_button_", buttons); }
};

TEST_F(SecretDungeon, OpensTheReliefOnlyWhenItIsWholeAndKeepsItsTilesMeanwhile) {
  // The same eleven presses as in the Solution below. Digits 1 to 4 shift rows, 5 to 7 columns.
  const std::string SOLUTION = "47366721163";
  // Start stops short of the event it names, so the test has to bring it about itself.
  Start("level2", "win_basrelief", "advanced");
  Calmly({"press gzz_secretdungeon_basrelief"});
  // Leaves out the last press, which puts the board one turn from whole.
  Arrows(SOLUTION.substr(0, SOLUTION.size() - 1));
  // A row holds three tiles, so three shifts bring it back to the same near miss.
  Arrows("111");  // once round
  EXPECT_FALSE(IsEventDone("win_basrelief"));
  Restart();
  Calmly({"press gzz_secretdungeon_basrelief"});
  // A single press can win now only if the board outlived the restart.
  Arrows(SOLUTION.substr(SOLUTION.size() - 1));
  Calmly({"press spr_basrelief_flameblade"});
  EXPECT_TRUE(IsEventDone("get_flameblade"));
}

TEST_F(SecretDungeon, MixesTheReliefUpBeforeItsButtonsComeAndWaitsForWhoLeavesMeanwhile) {
  Start("level2", "use_basreliefpart3", "advanced");
  Calmly({"press gzz_secretdungeon_basrelief"});
  EXPECT_EQ(Command("drag inv_basreliefpart3 obj_basrelief_use_basreliefpart"), "ok");
  EXPECT_EQ(Command("until root progress.std.use_basreliefpart3.done = 1 5"), "ok");
  // The piece is in, but the tiles are still being mixed, so there is no puzzle to play yet.
  EXPECT_FALSE(CurrentPuzzle());
  Calmly({"press 811 144"});
  // Leaving in the meantime doesn't bring the puzzle up; it is there on coming back.
  EXPECT_FALSE(CurrentPuzzle());
  Calmly({"press gzz_secretdungeon_basrelief"});
  EXPECT_TRUE(CurrentPuzzle());
}

TEST_F(SecretDungeon, TheWallOfRunesHumsUntilOneGoesInButNotTheThird) {
  auto sounds = [] { return GetAudio("env").size(); };
  auto use = [](const std::string& rune) { UseItem("pictogram" + rune, "obj_mysteriousdesign_use_pictogram" + rune); };
  Start("level2", "use_pictogram1", "advanced");
  Calmly({"press gzz_secretdungeon_mysteriousdesign"});
  // The room's own sound and that of the rocks.
  EXPECT_EQ(sounds(), 2u);
  use("3");
  // Rune 3 is given an empty callback in place of Hush, so both sounds go on. Rune 1 has Hush and
  // leaves the room's sound alone.
  EXPECT_EQ(sounds(), 2u);
  use("1");
  EXPECT_EQ(sounds(), 1u);
}

TEST_F(SecretDungeon, TheKnightComesForTheRelicAndLeavesTheMapOpen) {
  Start("level2", "get_relic", "advanced");
  // Without the relic his scene isn't due, so he must not be seen.
  EXPECT_FALSE(Get("anm_secretdungeon_knight").visible);
  StartAnew("level2", "use_flameblade2", "advanced");
  EXPECT_FALSE(Get("spr_secretdungeon_collect").input) << "the coin is taken where it lies";
  Calmly({"press obj_int_button_map_button"});
  EXPECT_FALSE(Get("spr_map_screen_2_castleyard_marker_blocked").visible);
}

const Solution basrelief("win_basrelief",
                         Presses("obj_basrelief_button_", {"4", "7", "3", "6", "6", "7", "2", "1", "1", "6", "3"}));
}  // namespace
