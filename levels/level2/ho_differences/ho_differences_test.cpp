// Finds differences on either side, with a load between.
#include "platform/platform.hpp"
#include "tests/presses.hpp"

namespace {
using Differences = Game;

TEST_F(Differences, APressOnOneSideFindsBoth) {
  Start("levelscr", "opn_differences_scr", "advanced");
  Play({"wait 2", "press spr_differences_obj_1_2", "wait 1"});
  EXPECT_FALSE(TakesPress("spr_differences_obj_1_1"));
  Restart();
  Play({"wait 2"});
  EXPECT_EQ(Get("txt_differences_taskpanel_task").param0, "11");
  EXPECT_EQ(Get("spr_differences_obj_1_1_done").alp, 0);
  EXPECT_EQ(Get("spr_differences_obj_1_2_done").alp, 1);
  for (int n = 2; n <= 12; ++n) Play({"press spr_differences_obj_" + std::to_string(n) + (n % 2 ? "_2" : "_1")});
  Play({"until room = rm_mysteryroom 8"});
}
}  // namespace
