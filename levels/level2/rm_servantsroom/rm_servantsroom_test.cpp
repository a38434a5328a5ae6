// What the walk leaves out in the servants' room: wrong moves on the board, and a break before the cobra.
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
using ServantsRoom = Game;

TEST_F(ServantsRoom, SlidesOnlyTheFreeCellsNeighboursAndKeepsThem) {
  auto is_free = [](std::string cell) { return !Get("spr_drape_part" + cell).visible; };
  Start("level2", "win_drape", "advanced");
  Calmly({"press gzz_servantsroom_drape"});
  Calmly({"press spr_drape_part2_4", "press spr_drape_part1_5"});  // across a corner; too far
  EXPECT_TRUE(is_free("1_3"));
  Calmly({"press spr_drape_part1_4"});
  Restart();
  Calmly({"press gzz_servantsroom_drape"});
  EXPECT_TRUE(is_free("1_4") && !is_free("1_3"));
  ResetPuzzle();
  EXPECT_TRUE(is_free("1_3") && !is_free("1_4"));

  // One key tile on its mark is not enough.
  PressEach("spr_drape_part", {"1_4", "1_5", "1_6", "1_7", "2_7"});
  EXPECT_TRUE(Get("spr_drape_part1_7").res.ends_with("mmg1"));
  EXPECT_FALSE(IsEventDone("win_drape"));
}

TEST_F(ServantsRoom, KeepsTheCobraForLast) {
  Start("level2", "win_glasspainting", "advanced");
  Calmly({"press gzz_servantsroom_glasspainting"});
  for (std::string creature : {"frog", "bird", "fish", "baterfly", "squirrel", "ladybug"}) {
    EXPECT_FALSE(TakesPress("spr_glasspainting_cobra"));
    Calmly({"press spr_glasspainting_" + creature});
  }
  SameAfterLoad({"zz_glasspainting"}, "six found", [&] { Calmly({"press gzz_servantsroom_glasspainting"}); });
  Calmly({"press spr_glasspainting_cobra", "press obj_int_dialog_ho_button"});
  EXPECT_TRUE(IsInBar("inv_cobra"));
  EXPECT_EQ(Play({"zones"}), "");
}

const Solution drape("win_drape", Presses("spr_drape_part",
                                          {"2_3", "3_3", "4_3", "4_2", "3_2", "2_2", "2_1", "3_1", "3_2", "2_2", "2_3",
                                           "3_3", "3_4", "2_4", "2_3", "1_3", "1_4", "1_5", "1_6", "1_7", "2_7"}));
}  // namespace
