// The window scrolls, and is played by the hint, with a splinter that narrowly misses and eyes to swap.
#include "levels/common/ways/gates.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/progress.hpp"
#include "tests/player.hpp"
#include "tests/presses.hpp"

namespace {
class ShopWindow : public Player {
 protected:
  void SetUp() override {
    Player::SetUp();
    Start("level3", "win_ofshopwindow", "advanced");
    GotoHo("ofshopwindow");
    Play({"wait 2"});
  }
  static double Offset() { return Get("obj_ofshopwindow_move_obj").pos_x; }
  static Value Saved(const char* field) { return EventRecord("win_ofshopwindow")[field]; }
  void FollowHintUntil(const char* field) {
    for (int moves = 0; !Saved(field).Bool(); ++moves) {
      ASSERT_LT(moves, 200);
      for (auto& move : MovesFor("win_ofshopwindow")) Play({move.AsCommand(), "wait 2.5"});
    }
  }
};

TEST_F(ShopWindow, AllInViewCanBePressedAndTheHintScrollsOnWhenNothingIsLeft) {
  Calmly({"press obj_ofshopwindow_arrow_rgt"});
  EXPECT_EQ(Offset(), -400);
  Calmly({"press obj_ofshopwindow_arrow_lft"});
  EXPECT_FALSE(TakesInput("spr_ofshopwindow_key"));
  PressEach("spr_ofshopwindow_", {"book", "candle", "scales", "eye1", "glass1", "glass2"});
  Calmly({"press obj_int_button_hint_button"});
  EXPECT_LT(Offset(), -400);
  EXPECT_NEAR(TaskPanelGetHoHint().value().spots[0].at.x, 512, FieldWidth() / 2);
}

TEST_F(ShopWindow, AHeldArrowScrollsToTheEnd) {
  double begin = Offset();
  Play({"hold obj_ofshopwindow_arrow_rgt", "wait 1.5"});
  EXPECT_LT(Offset(), begin - 1000);
  double there = Offset();
  Play({"release", "wait 2"});
  EXPECT_GE(Offset(), there - 400) << "it stops soon";
}

TEST_F(ShopWindow, ShardsBroughtToTheMirrorAreLaidDownThereAtOnce) {
  const std::string SHARDS = "spr_ofshopwindow_taskpanel_inv_debris", MIRROR = "gzz_ofshopwindow_debrisshopwindow";
  while (!Get(SHARDS).input || !TakesInput(MIRROR))
    for (auto& move : MovesFor("win_ofshopwindow")) Play({move.AsCommand(), "wait 2.5"});
  Play({"drag " + SHARDS + " " + MIRROR, "wait 2"});
  EXPECT_EQ(Play({"zones"}), "zz_debrisshopwindow");
  EXPECT_TRUE(Saved("use_glass").Bool());
}

TEST_F(ShopWindow, ItsEyesAreSwappedInPairs) {
  FollowHintUntil("use_glass");
  for (double miss : {51, 49}) {
    Point gap = PositionOnField("obj_debrisshopwindow_splinter1_hnt");
    Play({"hover spr_debrisshopwindow_splinter1"});
    PointerPress(PointerPosition());
    PointerMove({gap.x + miss, gap.y});
    PointerRelease({gap.x + miss, gap.y});
    Play({"wait 1"});
    EXPECT_EQ(Saved("used_glass").At(0).Bool(), miss < 50);
  }
  FollowHintUntil("use_eyes");
  EXPECT_EQ(Get("txt_int_blackbartext").text, "bbt_ofshopwindow_eyes");
  for (int eye : {3, 3, 1, 5}) Calmly({"press spr_ofshopwindow_mg_eye" + std::to_string(eye)});
  EXPECT_EQ(Saved("eye_pos"), Value(Value::List{1, 2, 7, 8, 4, 10, 9, 3, 6, 5}));
  Restart();
  Play({"wait 2"});
  FollowHintUntil("win_eyes");
  EXPECT_FALSE(Exists("spr_ofshopwindow_bank_cover"));
}
}  // namespace
