// What the walk through the chapter leaves out at the creek.

#include "shared/progress.hpp"
#include "tests/presses.hpp"

namespace {
using Creek = Game;

TEST_F(Creek, FirefliesLeaveAJarWithoutItsCover) {
  Start("levelext", "use_cover", "advanced");
  Play({"press gzz_hutinwoods_fireflies"});
  UseItem("scoopnetforinsects", "obj_fireflies_use_scoopnetforinsects", 8);
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_fireflies_use_scoopnetforinsects_wrong");
  EXPECT_FALSE(IsEventDone("use_scoopnetforinsects"));
  EXPECT_TRUE(IsInBar("inv_scoopnetforinsects"));
}
}  // namespace
