// What the walk leaves out in the servants' room: wrong moves on the board, and a break before the cobra.
#include "shared/progress.hpp"
#include "tests/presses.hpp"

namespace {
using ServantsRoom = Game;

TEST_F(ServantsRoom, SlidesOnlyTheFreeCellsNeighboursAndKeepsThem) {
  auto is_free = [](std::string cell) { return !Get("spr_drape_part" + cell).visible; };
  Start("level2", "win_drape", "advanced");
  Play({"press gzz_servantsroom_drape", "wait 2"});
  Play({"press spr_drape_part2_4", "wait 1", "press spr_drape_part1_5", "wait 1"});  // across a corner; too far
  EXPECT_TRUE(is_free("1_3"));
  Play({"press spr_drape_part1_4", "wait 1"});
  Restart();
  Play({"press gzz_servantsroom_drape", "wait 2"});
  EXPECT_TRUE(is_free("1_4") && !is_free("1_3"));
  ResetPuzzle();
  EXPECT_TRUE(is_free("1_3") && !is_free("1_4"));

  // One key tile on its mark is not enough.
  PressEach("spr_drape_part", {"1_4", "1_5", "1_6", "1_7", "2_7"}, 1);
  Play({"wait 3"});
  EXPECT_TRUE(Get("spr_drape_part1_7").res.ends_with("mmg1"));
  EXPECT_FALSE(IsEventDone("win_drape"));
}

TEST_F(ServantsRoom, KeepsTheCobraForLast) {
  Start("level2", "win_glasspainting", "advanced");
  Play({"press gzz_servantsroom_glasspainting", "wait 2"});
  for (std::string creature : {"frog", "bird", "fish", "baterfly", "squirrel", "ladybug"}) {
    EXPECT_FALSE(TakesPress("spr_glasspainting_cobra"));
    Play({"press spr_glasspainting_" + creature, "wait 2"});
  }
  SameAfterLoad({"zz_glasspainting"}, "six found", [&] { Play({"press gzz_servantsroom_glasspainting", "wait 2"}); });
  Play({"press spr_glasspainting_cobra", "wait 4", "press obj_int_dialog_ho_button", "wait 3"});
  EXPECT_TRUE(IsInBar("inv_cobra"));
  EXPECT_EQ(Play({"zones"}), "");
  EXPECT_EQ(Command("missing"), "ok");
}
}  // namespace
