// The board behind the sign plate: in each of four rows, one of the four signs comes from another.
#include "levels/level3/rm_infrontofcastle/signplate_puzzle.hpp"

#include <algorithm>
#include <utility>

#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a board of four rows that are solved from the first to the last, each by pressing the two
// signs that form its pair. The saved "stage" is the current row, and only that row takes input.
// Press gathers two columns and either lets them go or gives them to Join, which saves the next
// stage and starts its row, or wins after the last. ShowState leaves the current row unseen, so
// StartRow has to follow it and fade the row in.
constexpr int ROWS = 4, COLUMNS = 4;
// Columns counted from 1, the smaller one first, because Press sorts its two columns before
// comparing. The entry for a row is at Stage() - 1.
constexpr std::pair<int, int> PAIRS[ROWS] = {{1, 4}, {1, 2}, {2, 3}, {1, 4}};
constexpr double MEETING_X = 23;  // to either side of the row's middle

std::string Row(int row) { return "obj_signplate_mmg_part" + std::to_string(row); }
std::string Suffix(int row, int column) { return std::to_string(row) + "_" + std::to_string(column); }
std::string Button(int row, int column) { return "obj_signplate_mmg_button" + Suffix(row, column); }
std::string Lit(int row, int column) { return "spr_signplate_mmg_button_light" + Suffix(row, column); }
std::vector<std::string> Lights(int row) {
  return {"spr_signplate_mmg_win_light" + std::to_string(row), "obj_signplate_mmg_light_line" + std::to_string(row)};
}

// The values are captured by copy, since the callback is called long after this function has
// returned.
Callback Focus(int row, int column, bool on) {
  return [=] {
    Set("spr_signplate_mmg_button_focus" + Suffix(row, column), {.alp = on ? 1.0 : 0.0});
    SetCursor(on ? CURSOR_HAND : CURSOR_DEFAULT);
  };
}

class PairsInRows : public Puzzle {
 public:
  PairsInRows() : Puzzle("signplate") {}

 private:
  // The stage runs from 1 to 4 and has no value for a finished board: after the last row Join
  // calls Win without saving a fifth.
  SavedFields Fields() const override { return {{"stage", 1, Whole(1, ROWS)}}; }
  int Stage() const { return Saved("stage").Int(); }

  // The press handler keeps only the column. Press takes the row from Stage(), which is right
  // because ShowState gives input to that row alone.
  void BindPieces() override {
    for (int row = 1; row <= ROWS; ++row)
      for (int column = 1; column <= COLUMNS; ++column)
        Set(Button(row, column), {.event_mdown = [this, column] { Press(column); },
                                  .event_menter = Focus(row, column, true),
                                  .event_mleave = Focus(row, column, false)});
  }

  void ShowState() override {
    pressed_ = 0;
    for (int row = 1; row <= ROWS; ++row) {
      // At stage 3, rows 1 and 2 are shown, row 3 takes input but is still at alpha 0, and row 4
      // is neither shown nor open to input.
      Set(Row(row), {.alp = row < Stage() ? 1 : 0, .input = row == Stage()});
      for (auto& light : Lights(row)) Set(light, {.alp = row < Stage() ? 1 : 0});
      for (int column = 1; column <= COLUMNS; ++column) {
        StopAnimation(Lit(row, column), Key::alp);
        Set(Lit(row, column), {.pos_x = 0, .alp = 0});
      }
    }
  }

  void Begin(bool) override { StartRow(); }

  void Reset() override {
    Puzzle::Reset();
    StartRow();
  }

  Act StartRow() {
    Locked input;
    co_await Moved(Row(Stage()), Key::alp, At{0, 0}, At{0.3, 1});
  }

  Act Press(int column) {
    // A second press on the same sign changes nothing and leaves it pressed, so a sign cannot be
    // paired with itself.
    if (pressed_ == column) co_return;
    // Holds the column pressed before, or 0 for the first of a pair. The first press only lights
    // its sign and returns without a lock, so the second can follow at once.
    int first = std::exchange(pressed_, column);
    PlayAudio("sfx", "clk_chip");
    Animate(Lit(Stage(), column), Key::alp, {{0.3, 1}});
    if (!first) co_return;
    Locked input;
    co_await Wait(0.3);
    // Sorted so that the order of pressing does not matter: 4 and then 1 gives {1, 4}, as PAIRS
    // has it.
    std::pair<int, int> pair = std::minmax(first, column);
    if (pair == PAIRS[Stage() - 1]) {
      co_await Join(pair.first, pair.second);
    } else {
      PlayAudio("sfx", "wrong_couple");
      Animate(Lit(Stage(), first), Key::alp, {{0.4, 0, EASE_BOTH}});
      co_await Moved(Lit(Stage(), column), Key::alp, At{0.4, 0, EASE_BOTH});
      // Cleared only when the second light has faded, with input still locked, so the next press
      // begins a new pair.
      pressed_ = 0;
    }
  }

  Act Join(int left, int right) {
    int row = Stage();
    for (int column : {left, right}) {
      PlayAudio("sfx", "signs_collide");
      double x = column == left ? -MEETING_X : MEETING_X;
      // The light's position counts from its button, so the button's own x is taken off. With a
      // button at -60, the left light moves by -23 + 60 = 37 and ends 23 left of the middle.
      Animate(Lit(row, column), Key::pos_x, {{0.4, x - Get(Button(row, column)).pos_x, EASE_BOTH}});
      Animate(Lit(row, column), Key::alp, {{0.4, 1}, {0.7, 0}});
    }
    // These lights come up between 0.4 and 0.7 seconds, just as the two signs fade out, and the
    // wait below lasts until both are done.
    for (auto& light : Lights(row)) Animate(light, Key::alp, {{0.4, 0}, {0.7, 1}});
    co_await Wait(0.7);
    if (row == ROWS) {
      co_await Win();
    } else {
      // Saved before ShowState, which reads the stage to decide which row takes input and which
      // rows are shown as done.
      Save("stage", row + 1);
      ShowState();
      StartRow();
    }
  }

  Act Finale() override {
    co_await Moved("obj_signplate_mmg", Key::scale_xy, At{0.3, 0});
    PlayAudio("sfx", "hide_open3");
    co_await Clip("anm_signplate_plate", "anm_mmg_open");
    PlayAudio("sfx", "win_mmg");
  }

  int pressed_ = 0;  // rows and columns count from 1; 0 is none
};
}  // namespace

std::shared_ptr<Puzzle> SignPlatePuzzle() { return std::make_shared<PairsInRows>(); }
