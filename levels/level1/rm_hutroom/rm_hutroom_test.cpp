// Corm's map, which the walk through the chapter gets by skipping his words.
#include "shared/progress.hpp"
#include "tests/presses.hpp"

namespace {
using HutRoom = Game;

// Two presses carry the talk to its third phrase, where hold_map_out takes the input away.
TEST_F(HutRoom, TheTalkWaitsUntilTheMapIsLookedAtAndTaken) {
  const std::string GO_ON = "press obj_int_dialog_character_input";
  Start("level1", "use_boathook", "advanced");
  UseItem("boathook", "obj_hutroom_use_boathook");
  EXPECT_FALSE(TakesPress("obj_int_button_menu")) << "the task note takes every press";
  Play({"wait 2", "press obj_int_dialog_task", "wait 2", GO_ON, "wait 1", GO_ON, "wait 1"});
  // The third press is refused until the map is taken.
  EXPECT_NE(Command(GO_ON), "ok");
  EXPECT_NE(Play({"root progress.std.common.task_current"}), "\"none\"") << "who leaves now has to free him again";
  EXPECT_FALSE(TakesPress("grm_hutroom_foresthut")) << "one can't walk out on him";
  Calmly({"press obj_hutroom_injured_map_clk", "press obj_hutroom_injured_map_get"});
  EXPECT_TRUE(Exists("hub_int_inventory_mgmap"));
  // The map is in the bar already, but the event and the row's other gifts come only when the talk
  // has ended.
  EXPECT_FALSE(IsEventDone("use_boathook"));
  // Now the same press works again, which shows that TakeMap has given the input back.
  Play({GO_ON, "wait 3"});
  EXPECT_TRUE(Exists("hub_int_inventory_emeraldclover") && Exists("hub_int_inventory_corkscrew"));
}
}  // namespace
