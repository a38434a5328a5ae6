// The saloon's lock: six chips slide in three grooves, joined in the middle, until each stands at its number.
#include "levels/levelext/rm_piratesettlement/saloondoor_puzzle.hpp"

#include <array>

#include "levels/common/rooms/states.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a sliding puzzle on nine cells, of which three are free. The saved list "state" holds the
// chip of each cell, and positions, arrows and the test for a win are worked out from it. Pressing
// a chip selects it and shows arrows only towards free neighbours; pressing an arrow glides the
// chip and saves the move or wins. Before play, the unfolding of the board brings the chips to the
// same starting cells that the state begins with.
constexpr int CHIPS = 6, CELLS = 9, DIRECTIONS = 4;
// The index is the cell less one: chip 3 starts in cell 1 and chip 2 in cell 6, while cells 7 to
// 9, the middle row, are free.
constexpr std::array<int, CELLS> START = {3, 4, 1, 5, 6, 2, 0, 0, 0};
constexpr double GLIDE = 0.4;
const std::string BOARD = "obj_saloondoor_mmg", ARROWS = "obj_saloondoor_arrows";

struct Cell {
  Point spot;
  // The order must match the names in Arrow(), for one index serves both.
  int neighbours[DIRECTIONS];  // down, right, up, left; 0 for none
};
constexpr Cell CELL[CELLS + 1] = {
    {},
    {{-120, -106}, {7, 0, 0, 0}},
    {{0, -106}, {8, 0, 0, 0}},
    {{120, -106}, {9, 0, 0, 0}},
    {{-120, 106}, {0, 0, 7, 0}},
    {{0, 106}, {0, 0, 8, 0}},
    {{120, 106}, {0, 0, 9, 0}},
    {{-120, 0}, {4, 8, 1, 0}},
    {{0, 0}, {5, 9, 2, 7}},
    {{120, 0}, {6, 0, 3, 8}},
};

std::string Chip(int chip) { return "spr_saloondoor_mmg_chip" + std::to_string(chip); }
std::string Arrow(int direction) {
  return std::string("spr_saloondoor_mmg_arrow_") + std::array{"down", "right", "up", "left"}[direction];
}
void Glide(int chip, int cell) { Animate(Chip(chip), Key::pos_xy, {{GLIDE, CELL[cell].spot, EASE_SLOW_END}}); }

class ChipsInGrooves : public Puzzle {
 public:
  ChipsInGrooves() : Puzzle("saloondoor") {}

 private:
  SavedFields Fields() const override { return {Arrangement("state", AsList(START))}; }

  int ChipIn(int cell) const { return Saved("state").At(cell - 1).Int(); }  // 0 for none
  int CellOf(int chip) const {
    // There is no bound here, so the chip must be on the board.
    int cell = 1;
    while (ChipIn(cell) != chip) ++cell;
    return cell;
  }

  void BindPieces() override {
    for (int chip = 1; chip <= CHIPS; ++chip) {
      BindPiece(
          Chip(chip),
          [this, chip] {
            PlayAudio("sfx", "ins_chip");
            // A second press on the selected chip lets it go.
            Select(chip == chip_ ? 0 : chip);
          },
          "spr_saloondoor_mmg_chip_light" + std::to_string(chip));
    }
    for (int direction = 0; direction < DIRECTIONS; ++direction) {
      BindPiece(Arrow(direction), [this, direction] { Slide(direction); });
    }
  }

  void ShowState() override {
    for (int chip = 1; chip <= CHIPS; ++chip) SetPosition(Chip(chip), CELL[CellOf(chip)].spot);
    Select(0);
  }

  void Select(int chip) {  // 0 for none
    chip_ = chip;
    Set(ARROWS, {.visible = chip != 0, .input = chip != 0});
    if (!chip) return;
    const Cell& cell = CELL[CellOf(chip)];
    SetPosition(ARROWS, cell.spot);
    for (int direction = 0; direction < DIRECTIONS; ++direction) {
      // Zero means a wall and must be ruled out first, as ChipIn(0) would read before the list. At
      // the start chip 3 in cell 1 gets only the down arrow, to cell 7.
      bool free = cell.neighbours[direction] && !ChipIn(cell.neighbours[direction]);
      Set(Arrow(direction), {.visible = free, .input = free});
    }
  }

  Act Slide(int direction) {
    Locked input;
    // The chip is kept in a local because Select(0) clears chip_. The target isn't checked here:
    // an arrow is shown only where the cell exists and is free.
    int chip = chip_, from = CellOf(chip), to = CELL[from].neighbours[direction];
    Select(0);
    PlayAudio("sfx", "chip_replace1");
    co_await Moved(Chip(chip), Key::pos_xy, At{GLIDE, CELL[to].spot, EASE_BOTH});
    bool solved = true;
    // The state still has the chip in its old cell, so its target is used instead. Chip 1 going
    // from cell 7 to cell 1 counts as home.
    for (int i = 1; i <= CHIPS; ++i) solved &= i == (i == chip ? to : CellOf(i));
    if (solved) {
      co_await Win();
    } else {
      Save("state", from - 1, 0);
      Save("state", to - 1, chip);
      // Comes after both saves, since the arrows are worked out from the saved cells.
      Select(chip);
    }
  }

  Act Solve() override {
    Select(0);
    for (int chip = 1; chip <= CHIPS; ++chip) Glide(chip, chip);
    // Outlasts the glides of 0.4 seconds, so the chips are in place before the win.
    co_await Wait(0.6);
    co_await Win();
  }

  Act Finale() override {
    co_await Moved(BOARD, Key::scale_xy, At{0, 1}, At{0.6, 0, EASE_BOTH});
    Set("spr_saloondoor_paper", {.visible = false});
    Swap("spr_saloondoor_door_close", "anm_saloondoor_door_open");
    PlayAudio("sfx", "open_door");
    co_await Clip("anm_saloondoor_door_open", "DoAnim");
    PlayAudio("sfx", "win_mmg");
  }

  int chip_ = 0;
};
}  // namespace

Act UnfoldSaloonLock() {
  co_await Clip("anm_saloondoor_hint", "DoAnim");
  co_await Moved(BOARD, Key::scale_xy, At{0, 0}, At{0.7, 1, EASE_BOTH}, At{1, 1});
  PlayAudio("sfx", "chip_slide");
  // Chip START[cell - 1] goes to that cell, for example chip 3 to cell 1, which agrees with the
  // state's first arrangement.
  for (int cell = 1; cell <= CHIPS; ++cell) Glide(START[cell - 1], cell);
  co_await Wait(0.5);
}

std::shared_ptr<Puzzle> SaloonDoorPuzzle() { return std::make_shared<ChipsInGrooves>(); }
