// The window scrolls, and is played by the hint; in its twin, with a splinter that narrowly misses and eyes to swap.
#include "levels/common/ways/gates.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/lock.hpp"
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
  Value Saved(const char* field) { return EventRecord(win_)[field]; }
  void FollowHintUntil(const char* field) {
    for (int moves = 0; !Saved(field).Bool(); ++moves) {
      ASSERT_LT(moves, 200);
      for (auto& move : MovesFor(win_)) Play({move.AsCommand(), "wait 2.5"});
    }
  }
  // Takes the first splinter by its edge, lays it down so far from its gap, and answers whether it holds.
  bool HoldsAt(double right, double below) {
    Point gap = PositionOnField(GAP), at{gap.x + right, gap.y + below};
    Play({"hover " + SPLINTER});
    PointerPress({PointerPosition().x + 30, PointerPosition().y});
    PointerMove(at);
    EXPECT_EQ(PositionOnField(SPLINTER), at);
    seen_on_its_gap_ = DropTest(SPLINTER, GAP);
    PointerRelease(at);
    Play({"wait 1"});
    return Saved("used_glass").At(0).Bool();
  }
  const std::string SPLINTER = "spr_debrisshopwindow_splinter1", GAP = "obj_debrisshopwindow_splinter1_hnt";
  std::string win_ = "win_ofshopwindow";
  bool seen_on_its_gap_ = false;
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

TEST_F(ShopWindow, ScrollsByOneStepAPressAndMeanwhileByNoOther) {
  Play({"hold obj_ofshopwindow_arrow_rgt", "wait 0.2"});
  EXPECT_TRUE(InputIsLocked());
  Play({"release", "press 1100 384", "wait 1.5"});
  EXPECT_EQ(Offset(), -400);
}

TEST_F(ShopWindow, OnePressSendsAllItsEyesHome) {
  const std::string SHARDS = "spr_ofshopwindow_taskpanel_inv_debris", MIRROR = "gzz_ofshopwindow_debrisshopwindow";
  while (!Get(SHARDS).input || !TakesInput(MIRROR))
    for (auto& move : MovesFor(win_)) Play({move.AsCommand(), "wait 2.5"});
  Play({"drag " + SHARDS + " " + MIRROR, "wait 2"});
  EXPECT_EQ(Play({"zones"}), "") << "they are laid down before the mirror only";
  FollowHintUntil("use_eyes");
  EXPECT_EQ(Get("txt_int_blackbartext").text, "");
  Play({"press spr_ofshopwindow_mg_eye3", "wait 0.5"});
  EXPECT_EQ(Saved("eye_pos"), Value(Value::List{1, 2, 3, 4, 5, 6, 7, 8, 9, 10}));
  EXPECT_FALSE(Exists("spr_ofshopwindow_bank_cover"));
}

TEST_F(ShopWindow, AFingerCarriesASplinterAboveItself) {
  Configure("platform", "android");
  Start("level3", "win_ofshopwindow", "advanced");
  GotoHo("ofshopwindow");
  Play({"wait 2"});
  FollowHintUntil("use_glass");
  for (double lower : {0, 100}) {
    EXPECT_EQ(HoldsAt(0, lower), lower > 0);
    EXPECT_EQ(seen_on_its_gap_, lower > 0);
  }
  FollowHintUntil("use_eyes");
}

TEST_F(ShopWindow, TheTwinsEyesAreSwappedInPairs) {
  Start("levelscr", "opn_ofshopwindow_scr", "advanced");
  win_ += "_scr";
  Play({"wait 2"});
  FollowHintUntil("use_glass");
  for (double miss : {51, 49}) EXPECT_EQ(HoldsAt(miss, 0), miss < 50);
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
