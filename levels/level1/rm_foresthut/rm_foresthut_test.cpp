// What the walk through the chapter leaves out before the forest hut.
#include "shared/interface/inventory.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/game.hpp"

namespace {
class ForestHut : public Game {
 protected:
  void Use(const std::string& item) {
    InventoryShowObject("inv_" + item);
    Play({"wait 1", "drag inv_" + item + " obj_boat_use_" + item, "wait 8"});
  }
};

TEST_F(ForestHut, BailingIsInVainWhileTheBoatLeaks) {
  Start("level1", "use_cork", "advanced");
  Play({"press gzz_foresthut_boat", "wait 2"});
  for (int again = 0; again < 2; ++again) {
    Use("bucket");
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
  Play({"press gzz_foresthut_boat", "wait 2"});
  Use("mgmap");
  EXPECT_TRUE(IsInBar("inv_carabiner"));
}

TEST_F(ForestHut, WhoHasCastOffIsOnTheRiver) {
  Start("level1", "win_swimin", "advanced");
  Play({"wait 4"});
  EXPECT_EQ(GetCurrentRoom(), "mg_swimin");
}
}  // namespace
