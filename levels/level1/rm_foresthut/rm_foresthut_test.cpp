// What the walk through the chapter leaves out before the forest hut.
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/presses.hpp"

namespace {
using ForestHut = Game;

// Bails twice because BailInVain has to leave everything as it was: the bucket is back in the bar,
// use_bucket isn't done, and the second try gets the same remark.
TEST_F(ForestHut, BailingIsInVainWhileTheBoatLeaks) {
  Start("level1", "use_cork", "advanced");
  Calmly({"press gzz_foresthut_boat"});
  for (int again = 0; again < 2; ++again) {
    UseItem("bucket", "obj_boat_use_bucket");
    EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_boat_wrongapply_bucket");
    EXPECT_FALSE(IsEventDone("use_bucket"));
    EXPECT_TRUE(IsInBar("inv_bucket"));
  }
}

// The anchorsymbol is a look-alike of both locker tokens, yet while the awning is on, the remark
// is the awning's and not the locker's.
TEST_F(ForestHut, TheAwningAnswersForWhatItHides) {
  Start("level1", "use_shard", "advanced");
  UseItem("anchorsymbol", "gzz_foresthut_boat");
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_boat_use_shard");
}

// BackIntoBoat does this when the room opens with use_mgmap done and win_swimin not.
TEST_F(ForestHut, WhoHasCastOffIsOnTheRiver) {
  Start("level1", "win_swimin", "advanced");
  Play({"wait 4"});
  EXPECT_EQ(GetCurrentRoom(), "mg_swimin");
}

}  // namespace
