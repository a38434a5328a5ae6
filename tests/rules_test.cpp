// The game's rules on the shore: what a hint points at, what becomes of a wrong drop, what an open note holds up.
#include "levels/common/progress.hpp"
#include "tests/game.hpp"

namespace {
using Rules = Game;

std::string PointedAt() {
  for (auto* place : {"gzz_shore_pelican", "gzz_shore_thicket", "spr_thicket_anchorsymbol", "spr_thicket_fishnet", "obj_int_frame_subroom_button"})
    if (Exists("obj_hint_" + std::string(place))) return place;
  return "";
}

TEST_F(Rules, AHintLeadsTheWayAndIsUsedUpAtTheTask) {
  Start("level1", "get_mainmap", "advanced");
  const std::string HINT = "press obj_int_button_hint_button";
  Play({HINT, "wait 1"});
  EXPECT_EQ(PointedAt(), "gzz_shore_pelican");
  EXPECT_EQ(TimerReading("tmr_int_button_hint_reload"), 0);
  Play({"press gzz_shore_thicket", "wait 1", HINT, "wait 1"});
  EXPECT_EQ(PointedAt(), "spr_thicket_anchorsymbol") << "a thing in this zone comes before one elsewhere";
  EXPECT_NEAR(TimerReading("tmr_int_button_hint_reload"), 59, 0.1);
  Play({"press int_button_menu_button", "wait 10", "press dialog_options_button_right", "wait 0.5"});
  EXPECT_GT(TimerReading("tmr_int_button_hint_reload"), 57) << "it stands still while the options are open";
}

TEST_F(Rules, AWrongDropBringsTheItemBack) {
  Start("level1", "use_fishnet", "advanced");
  std::string items = Play({"items"});
  Play({"press gzz_shore_boardeddoor", "wait 1", "drag inv_fishnet obj_boardeddoor_use_tongs", "wait 1"});
  EXPECT_EQ(Play({"items"}), items);
  EXPECT_EQ(Parent("inv_fishnet").substr(0, 3), "obj");
  EXPECT_FALSE(IsEventDone("use_fishnet"));
}

TEST_F(Rules, AnOpenNoteHoldsItemsUp) {
  Start("level1", "use_fishnet", "advanced");
  Play({"press gzz_shore_shipwreck", "wait 1", "press spr_shipwreck_note", "wait 1", "drag inv_fishnet obj_shipwreck_use_fishnet", "wait 1"});
  EXPECT_TRUE(Exists("inv_fishnet"));
  EXPECT_FALSE(IsEventDone("use_fishnet"));
  Play({"press spr_shipwreck_note_big", "wait 1", "drag inv_fishnet obj_shipwreck_use_fishnet"});
  Command("press obj_shipwreck_use_fishnet");  // whatever is pressed meanwhile, it happens once
  Play({"wait 9"});
  EXPECT_TRUE(IsEventDone("use_fishnet") && IsEventDone("get_fish"));
}
}  // namespace
