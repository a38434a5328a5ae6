// The Relief: twelve tiles in four rows. An arrow shifts its row to the right or its column up, round and round.
#include "levels/level2/rm_secretdungeon/basrelief_puzzle.hpp"

#include <string>
#include <vector>

#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs the tile puzzle on a flat list of twelve tile numbers, read row by row. A button gives Line
// its cells, Turn moves the tiles one place along them and then either saves the new list or wins.
// ShowState lays the tiles out from the saved list. ShuffleBasrelief moves them beforehand to the
// same SHUFFLED order that the saved state starts from, so nothing jumps when the puzzle takes
// over.
constexpr int ROWS = 4, COLUMNS = 3, CELLS = ROWS * COLUMNS;
constexpr double PITCH = 90, SLIDE = 0.3, SHUFFLE = 0.5;
constexpr Point FIRST_CELL{-90, -145};
const std::vector<int> WHOLE{10, 11, 12, 7, 8, 9, 4, 5, 6, 1, 2, 3}, SHUFFLED{12, 8, 4, 11, 6, 3, 10, 7, 2, 9, 5, 1};
const std::string BOARD = "obj_basrelief_fields";

std::string Tile(int number) { return "spr_basrelief_part_" + std::to_string(number); }
// Cell 5 is the last of the second row: x = -90 + 2 * 90 = 90, y = -145 + 1 * 90 = -55.
Point Middle(int cell) { return {FIRST_CELL.x + cell % COLUMNS * PITCH, FIRST_CELL.y + cell / COLUMNS * PITCH}; }

// The rows' buttons come first. Tiles move towards the front of their line.
std::vector<int> Line(int button) {
  // Button 1 gives cells 2, 1, 0, so the front is at the right end.
  if (button <= ROWS) return {button * COLUMNS - 1, button * COLUMNS - 2, button * COLUMNS - 3};
  // Button 5 gives top 0 and cells 0, 3, 6, 9, with the front at the top.
  int top = button - ROWS - 1;
  return {top, top + COLUMNS, top + 2 * COLUMNS, top + 3 * COLUMNS};
}

void Lay(const std::vector<int>& board) {
  for (int cell = 0; cell < CELLS; ++cell) SetPosition(Tile(board[cell]), Middle(cell));
}

class ShiftedTiles : public Puzzle {
 public:
  ShiftedTiles() : Puzzle("basrelief") {}

 private:
  // The saved form is a list of four rows of three; Board flattens it again.
  SavedFields Fields() const override { return {Arrangement("state", InRows(SHUFFLED, COLUMNS))}; }
  std::vector<int> Board() const { return NumbersIn(Saved("state")); }  // row by row, from the top

  void BindPieces() override {
    for (int button = 1; button <= ROWS + COLUMNS; ++button) {
      Set("obj_basrelief_button_" + std::to_string(button), {.event_mdown = [this, button] { Turn(button); },
                                                             .event_menter = [this, button] { Light(button, true); },
                                                             .event_mleave = [this, button] { Light(button, false); }});
    }
  }

  void Light(int button, bool on) {
    if (!IsRunning()) return;
    std::string arrow = "spr_basrelief_button_" + std::to_string(button) + "_arrow_focus";
    on ? GlowIn(arrow) : GlowOut(arrow);
    // The board is read anew at each call. A turn only reorders the tiles within its line, so
    // leaving the button fades the same tiles that entering it lit.
    for (int cell : Line(button)) FadeTo(Tile(Board()[cell]) + "_focus", on);
  }

  void ShowState() override { Lay(Board()); }

  // The first tile slides out as a copy, while it comes in itself at the other end.
  Act Turn(int button) {
    if (!IsRunning()) co_return;
    // Held through the slide and the save, so that a second press can't start from a board that is
    // about to change.
    Locked input;
    PlayAudio("sfx", "clk_move_elements");
    // after starts as a copy, which keeps the cells outside the line as they were.
    std::vector<int> line = Line(button), before = Board(), after = before;
    // y grows downwards, so a column's step up is negative.
    Point step = button <= ROWS ? Point{PITCH, 0} : Point{0, -PITCH};
    std::string leaving = Tile(before[line.front()]);
    Copy(leaving, "_clone", BOARD);
    Animate(leaving + "_clone", Key::pos_xy, {{0, 0}, {SLIDE, step}}, {.relative = true});
    for (size_t i = 0; i < line.size(); ++i) {
      // Each cell takes the tile behind it and the last takes the front one. For button 1, cell 2
      // gets the tile from cell 1, cell 1 that from 0, and cell 0 that from 2.
      int tile = after[line[i]] = before[line[(i + 1) % line.size()]];
      Point to = Middle(line[i]);
      // A tile starts one step short of its new place. The one that comes round thus starts
      // outside the board: for cell 0 in a row, at x = -180.
      Animate(Tile(tile), Key::pos_xy, {{0, {to.x - step.x, to.y - step.y}}, {SLIDE, to}});
    }
    co_await Wait(SLIDE);
    Delete(leaving + "_clone");
    // The whole board goes to Win and isn't saved here; any other order is kept for the next
    // visit.
    if (after == WHOLE) co_await Win();
    else Save("state", InRows(after, COLUMNS));
  }

  Act Finale() override {
    PlayAudio("sfx", "right_combo");
    PlayAudio("sfx", "win_mmg");
    PlayAudio("sfx", "open_basrelief");
    Set(BOARD, {.alp = 0});
    Set("anm_basrelief_mmg", {.alp = 1});
    // The buttons dim to the same 0.35 that the zone's puzzle row sets for them after the win.
    Animate("obj_basrelief_button", Key::color_rgb, {{0, 1}, {0.3, 0.35}});
    co_await Clip("anm_basrelief_mmg", "mmg_win");
  }

  Act Solve() override {
    Lay(WHOLE);
    return Win();
  }
};
}  // namespace

// Only moves pictures and saves nothing.
Act ShuffleBasrelief() {
  PlayAudio("sfx", "mixing_elements");
  for (int cell = 0; cell < CELLS; ++cell) {
    std::string tile = Tile(SHUFFLED[cell]);
    Animate(tile, Key::pos_xy, {{SHUFFLE, Middle(cell)}});
    // Cells 3 to 5 pass this test. Their tiles are raised and swell to 1.03 halfway, at 0.25
    // seconds, then are back at 1 on landing.
    if (cell / COLUMNS != 1) continue;  // the second row passes over the others
    Set(tile, {.pos_z = 5});
    Animate(tile, Key::scale_xy, {{SHUFFLE / 2, 1.03}, {SHUFFLE, 1}});
  }
  co_await Wait(SHUFFLE);
}

std::shared_ptr<Puzzle> BasreliefPuzzle() { return std::make_shared<ShiftedTiles>(); }
