// How the last chapter begins, also for one who leaves at once or comes from an older game.
#include "shared/progress.hpp"
#include "tests/presses.hpp"

namespace {
using DarkDungeon = Game;

TEST_F(DarkDungeon, MyFirstThoughtComesOnceAndIsNeverLost) {
  auto text = [] { return Get("txt_int_blackbartext").text; };
  const std::string THOUGHT = "bbt_phrase_after_opn_secretdungeon3";
  Start("level3", "beg_level3", "advanced");
  EXPECT_EQ(text(), THOUGHT);
  EventRecord("opn_secretdungeon3").Erase("state");  // as if he had left in the dark
  Restart();
  EXPECT_EQ(text(), THOUGHT);
  Restart();
  EXPECT_NE(text(), THOUGHT);
}

TEST_F(DarkDungeon, ATaskThatIsNoLongerSetIsForgotten) {
  Start("level3", "get_blackcase", "advanced");
  ProgressCommon()["task_current"] = "leave_dungeon";
  Restart();
  EXPECT_FALSE(Get("obj_int_button_task").input);
}
}  // namespace
