// What the walk through the chapter leaves out before the forest hut.
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/presses.hpp"

namespace {
using ForestHut = Game;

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

TEST_F(ForestHut, TheCarabinerIsNotLeftBehind) {
  Start("level1", "use_mgmap", "advanced");
  EventRecord("get_carabiner")["done"] = EventRecord("get_carabiner")["start"] = 0;
  Restart();
  InventoryItemAdd("inv_mgmap");
  ASSERT_FALSE(IsInBar("inv_carabiner"));
  Calmly({"press gzz_foresthut_boat"});
  UseItem("mgmap", "obj_boat_use_mgmap");
  Calmly({"wait 2", "press obj_int_dialog_task"});
  EXPECT_TRUE(IsInBar("inv_carabiner"));
}

TEST_F(ForestHut, WhoHasCastOffIsOnTheRiver) {
  Start("level1", "win_swimin", "advanced");
  Play({"wait 4"});
  EXPECT_EQ(GetCurrentRoom(), "mg_swimin");
}

TEST_F(ForestHut, TheSignThatFallsBesideItsGapGoesIn) {
  Start("level1", "use_travelersign2", "advanced");
  Calmly({"press gzz_foresthut_cart"});
  auto drop_at = [&](const std::string& at) { Play({"hold inv_travelersign2", "move " + at, "release", "wait 6"}); };
  drop_at("100 100");
  EXPECT_FALSE(IsEventDone("use_travelersign2")) << "outside, I only let go of it";
  drop_at("300 345");
  EXPECT_TRUE(IsEventDone("use_travelersign2"));
}
}  // namespace
