// The life of a puzzle, shown by a small one: two dials behind a gate, a second stage, an ending and a twin.
#include "levels/common/chapter_start.hpp"
#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/scenes/twin.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"
#include "tests/game.hpp"
#include "tests/squares.hpp"

namespace {
Act TwoSeconds() { co_await Wait(2); }

// Each press turns a dial by a third. Both must show the number of the stage.
class Dials : public PuzzleScene {
 public:
  Dials() { Lay("mg_dials", {"spr_dials_0", "spr_dials_1", "spr_dials_lid", "spr_dials_bell", "grm_dials_yard"}); }

 private:
  PuzzleTable Table() override {
    return {.ambience = {"shore_env"},
            .here = {Erase("spr_dials_lid")},
            .from = "yard",
            .story = {EventRow{.event = "win_dials", .here = {Erase("spr_dials_bell")}}},
            .ending = TwoSeconds,
            .exit = "yard"};
  }
  SavedFields Fields() const override {
    return {{"turns", Value::List(2, 0), ListOf(2, Whole(0, 2))}, {"stage", 1, Whole(1, 2), SavedField::kept}};
  }
  static std::string Dial(int i) { return "spr_dials_" + std::to_string(i); }

  void BindPieces() override {
    for (int i : {0, 1}) Set(Dial(i), {.event_mdown = [this, i] { Turn(i); }});
  }
  void ShowState() override {
    for (int i : {0, 1}) Set(Dial(i), {.ang = Saved("turns").At(i).Number()});
  }
  std::string GetInfo() const override { return "part" + std::to_string(Saved("stage").Int()); }

  void Turn(int i) {
    Save("turns", i, (Saved("turns").At(i).Int() + 1) % 3);
    ShowState();
    if (Saved("turns") == Value::List(2, Saved("stage"))) EndStage();
  }
  Act Solve() override {
    co_await Wait(1);
    co_await EndStage();
  }
  Act EndStage() {
    if (Saved("stage") == 2) co_return co_await Win();
    Save("stage", 2);
    Reset();
  }
  Act Finale() override { co_await Wait(1); }
};
const ModuleClass<Dials> dials("levels/yard/mg_dials/mg_dials");

class Yard : public TableRoom {
 public:
  Yard() { Lay("rm_yard", {"gmg_yard_dials"}); }
  RoomTable Table() override { return {}; }
};
const ModuleClass<Yard> yard("levels/yard/rm_yard/rm_yard");

const LevelModule story("yard", [](std::string_view parameter) {
  StartChapter({"yard", "std", "rm_yard", {"rm_yard", "mg_dials"}, {{"opn_yard", "rm_yard"}, {"win_dials", "rm_yard"}}},
               parameter);
});
const LevelModule replay("yardscr", [](std::string_view parameter) {
  WidgetsAdd(ReplayWidgets());
  AddTwin("yardscr", "yard", "mg_dials");
  LevelLoad({"yardscr", "scr", "mg_dials_scr", {"mg_dials_scr"}, {{"win_dials_scr", ""}}}, parameter);
});

class Puzzles : public Game {
 protected:
  void Enter() {
    Start("yard", "", "advanced");
    Play({"press gmg_yard_dials", "wait 2"});
  }
  void Turn(std::vector<int> turned) {
    for (int i : turned) Play({"press spr_dials_" + std::to_string(i)});
  }
  static Value& Record() { return EventRecord("win_dials"); }
  static int Count(const char* counter) { return Root()["achievements"]["count"][counter].Int(); }
  void ExpectLockedUntil(const std::function<bool()>& over) {
    for (int ticks = 0; !over(); ++ticks, LetTimePass(0.02)) ASSERT_TRUE(InputIsLocked() && ticks < 500) << ticks;
  }
};

TEST_F(Puzzles, ASceneIsLeftResumedResetAndWon) {
  Enter();
  EXPECT_EQ(HintRows()["win_dials"].zz_gate, "gmg_yard_dials");
  EXPECT_TRUE(GetAudio("mus_env").at(0).ends_with("mg_mus"));
  EXPECT_TRUE(GetAudio("env").at(0).ends_with("shore_env"));
  Turn({0, 1, 0});
  SameAfterLoad({"mg_dials"}, "one turn into the second stage");
  EXPECT_EQ(Get("spr_dials_0").ang, 1);
  Play({"press obj_int_button_reset_impl"});
  EXPECT_EQ(Get("spr_dials_0").ang, 0);
  EXPECT_EQ(Get("txt_int_button_info_text").text, "ifo_dials_part2") << "the stage is kept";

  Turn({0, 0, 1, 1});
  ExpectLockedUntil([] { return IsEventDone("win_dials"); });
  EXPECT_FALSE(CurrentPuzzle() || Exists("spr_dials_lid") || Exists("spr_dials_bell"));
  Restart();
  EXPECT_EQ(Play({"room"}), "mg_dials") << "its ending was cut off, and plays again";
  Play({"until room = rm_yard 3"});
  EXPECT_EQ(Count("win_mg"), 1);
  EXPECT_FALSE(InputIsLocked());
}

TEST_F(Puzzles, ASkipHoldsTheLockAndLeavingDoesNotRefillIt) {
  Enter();
  LetTimePass(20);
  double share = ButtonSkipGetTime();
  ASSERT_TRUE(share > 0.1 && share < 0.9);
  Play({"press grm_dials_yard", "wait 200", "press gmg_yard_dials", "wait 1"});
  EXPECT_NEAR(ButtonSkipGetTime(), share, 0.04) << "after a walk in the yard";
  LetTimePass(10);
  share = ButtonSkipGetTime();
  Restart();
  EXPECT_NEAR(ButtonSkipGetTime(), share, 0.04) << "after a break";

  Play({"wait 120", "press obj_int_button_skip_button"});
  ExpectLockedUntil([] { return Record()["stage"] == 2; });
  Play({"wait 120", "press obj_int_button_skip_button"});
  ExpectLockedUntil([] { return IsEventDone("win_dials"); });
  EXPECT_EQ(Count("win_mg"), 0);
}

TEST_F(Puzzles, AStateThatDoesNotFitBecomesTheFirst) {
  const Value DAMAGED[] = {Value(), "two", Value::List{1}, Value::List{1, 3}, Value::List{1, 0.5}, Value::List{1, "1"}};
  Enter();
  for (auto& turns : DAMAGED) {
    Turn({0, 1});
    ASSERT_EQ(Record()["stage"], 2);
    Record()["turns"] = turns;
    Restart();
    EXPECT_EQ(Record()["turns"], Value(Value::List(2, 0)));
    EXPECT_EQ(Record()["stage"], 1);
  }
}

TEST_F(Puzzles, ATwinHasNothingOfTheStoryAndCountsAsAReplay) {
  Start("yardscr", "", "advanced");
  EXPECT_FALSE(Exists("grm_dials_yard"));
  EXPECT_EQ(Get("txt_int_button_info_text").text, "ifo_dials_part1");
  Turn({0, 1, 0, 0, 1});
  Restart();
  EXPECT_EQ(Play({"missing"}), "text:ifo_dials_part2") << "the test's puzzle has no rules written";
  Play({"press spr_dials_scr_1"});
  ExpectLockedUntil([] { return IsEventDone("win_dials_scr"); });
  LetTimePass(0.9);
  EXPECT_FALSE(IsInMenu()) << "one sees what one has won";
  ExpectLockedUntil(IsInMenu);
  EXPECT_EQ(Play({"root progress.scr.win_dials_scr.done"}), "1");
  EXPECT_EQ(Count("secret"), 1);
  EXPECT_EQ(Count("win_mg"), 0);
  Start("yardscr", "", "");
  EXPECT_EQ(Play({"wait 3", "room"}), "mg_dials_scr") << "what was won there ends no story";
}
}  // namespace
