// The board behind the curtain: tiles slide into the one free cell, until the three key tiles stand on the marked ones.
#include "levels/level2/rm_servantsroom/drape_puzzle.hpp"

#include <algorithm>
#include <string>

#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a sliding-tile board stored as rows of tile numbers. A press reaches Slide, which checks
// that the tile lies next to the free cell, moves its picture, swaps the two numbers, and then
// wins or saves and redraws. Pictures stay bound to cells and tiles are only numbers, so after a
// slide the pictures go back and change what they show. A saved board must hold the same tiles as
// START, which Free and Solve rely on.
struct Cell {
  int row, column;  // from 0
  bool operator==(const Cell&) const = default;
};
constexpr int ROWS = 4, COLUMNS = 7;
// The order matters: whatever is above FREE is a tile that can be seen and pressed.
constexpr int NO_CELL = -1, FREE = 0, KEY = 1, PLAIN = 2;
// Three key tiles for three targets, and one free cell, at row 0, column 2.
constexpr int START[ROWS][COLUMNS] = {
    {2, 2, 0, 2, 2, 2, 2},
    {1, 2, 2, 2, 2, 2, 1},
    {2, 2, 2, 2, 2, 2, 2},
    {-1, 2, 1, 2, 2, 2, -1},
};
constexpr Cell TARGETS[] = {{0, 6}, {1, 3}, {2, 1}};
constexpr Point START_P = {-185, -95};
constexpr double DIFF = 61;
const std::string BOARD = "obj_drape_mmg", TEMPLATE = "spr_drape_part";

std::vector<Cell> Cells() {
  std::vector<Cell> cells;
  for (int i = 0; i < ROWS * COLUMNS; ++i) cells.push_back({i / COLUMNS, i % COLUMNS});
  return cells;
}
std::string Suffix(Cell cell) { return std::to_string(cell.row + 1) + "_" + std::to_string(cell.column + 1); }
std::string Picture(Cell cell) { return TEMPLATE + Suffix(cell); }
// Cell {1, 2} lies at x = -185 + 2 * 61 = -63, y = -95 + 61 = -34.
Point Spot(Cell cell) { return {START_P.x + cell.column * DIFF, START_P.y + cell.row * DIFF}; }
int TileOn(const Value& state, Cell cell) { return state.At(cell.row).At(cell.column).Int(); }

// Changes the Value it is given; saving or showing it is left to the caller.
void Lay(Value& state, Cell cell, int tile) { state.ItemsToChange()[cell.row].ItemsToChange()[cell.column] = tile; }

bool IsSolved(const Value& state) {
  return std::ranges::all_of(TARGETS, [&](Cell target) { return TileOn(state, target) == KEY; });
}

class SlidingTiles : public Puzzle {
 public:
  SlidingTiles() : Puzzle("drape") {}

 private:
  SavedFields Fields() const override {
    Value first = Value::List(ROWS, Value::List(COLUMNS, FREE));
    for (Cell cell : Cells()) Lay(first, cell, START[cell.row][cell.column]);
    // A saved state must be four lists of seven whole numbers from -1 to 2.
    return {{"state", first, ListOf(ROWS, ListOf(COLUMNS, Whole(NO_CELL, PLAIN)))}};
  }

  // The same tiles as at the start, and the same corners missing.
  bool FitsTogether() const override {
    std::vector<int> first, saved;
    for (Cell cell : Cells()) {
      first.push_back(START[cell.row][cell.column]);
      saved.push_back(TileOn(Saved("state"), cell));
      // A tile on a missing corner could never be seen or moved, so the corners have to match cell
      // by cell.
      if ((first.back() == NO_CELL) != (saved.back() == NO_CELL)) return false;
    }
    // The order is free, the counts are not: without a free cell Free would find nothing, and with
    // too few keys the board couldn't be solved.
    return std::ranges::is_permutation(first, saved);
  }

  void BindPieces() override {
    for (Cell cell : Cells()) {
      Copy(TEMPLATE, Suffix(cell), BOARD);
      Set(Picture(cell), {.event_mdown = [this, cell] { Slide(cell); }});
    }
  }

  // A picture belongs to its cell and shows the tile that lies there.
  void ShowState() override { Show(Saved("state")); }
  // Takes the board as an argument so that Solve can show one that hasn't been saved.
  static void Show(const Value& state) {
    for (Cell cell : Cells()) {
      int tile = TileOn(state, cell);
      Set(Picture(cell), {.pos_x = Spot(cell).x, .pos_y = Spot(cell).y, .visible = tile > FREE, .input = tile > FREE});
      if (tile > FREE)
        Set(Picture(cell), {.res = "assets/levels/level2/rm_servantsroom/drape_board/mmg" + std::to_string(tile)});
    }
  }

  Cell Free() const {
    auto cells = Cells();
    // The result is used unchecked. That holds because START has one free cell, FitsTogether keeps
    // the count and a slide only moves it.
    return *std::ranges::find(cells, FREE, [this](Cell cell) { return TileOn(Saved("state"), cell); });
  }

  Act Slide(Cell tile) {
    Cell free = Free();
    // The distance must be exactly 1: {0, 1} may slide into {0, 2}, while the diagonal {1, 1}
    // gives 2 and stays.
    if (std::abs(tile.row - free.row) + std::abs(tile.column - free.column) != 1) co_return;
    Locked input;
    PlayAudio("sfx", "chip_replace4");
    // The picture now stands over the free cell, away from its own. ShowState later sets it back
    // and gives the tile to the picture that belongs there.
    co_await Moved(Picture(tile), Key::pos_xy, At{0.3, Spot(free)});
    Value state = Saved("state");
    Lay(state, free, TileOn(state, tile));
    Lay(state, tile, FREE);
    if (IsSolved(state)) co_return co_await Win();
    // Must come before ShowState, which reads the saved board. A win returns earlier, with the
    // slid picture left where it stopped.
    Save("state", state);
    ShowState();
  }

  Act Solve() override {
    // The targets' pictures are invisible at 0.4 seconds, just when the wait ends and Show changes
    // them, and are back at 0.6.
    for (Cell target : TARGETS) Animate(Picture(target), Key::alp, {{0, 1}, {0.4, 0}, {0.6, 1}});
    co_await Wait(0.4);
    Value state = Saved("state");
    for (Cell cell : Cells()) {
      // Keys that already lie on a target stay there.
      if (TileOn(state, cell) != KEY || std::ranges::count(TARGETS, cell)) continue;
      // There are as many keys as targets, so a stray key means that some target lacks one. From
      // START the key on {1, 0} goes to {0, 6}, {1, 6} to {1, 3} and {3, 2} to {2, 1}.
      Cell target = *std::ranges::find_if(TARGETS, [&](Cell it) { return TileOn(state, it) != KEY; });
      // The two tiles trade places, so the counts stay right even if the target was the free cell.
      Lay(state, cell, TileOn(state, target));
      Lay(state, target, KEY);
    }
    Show(state);
    co_await Win();
  }

  Act Finale() override {
    co_await StandsLit("obj_drape_light");
    // Runs beside the shrinking below and takes the same 0.4 seconds, so the board is gone as it
    // reaches BOARD_HOME, and the cover opens after that.
    Animate(BOARD, Key::pos_xy, {{0, 0}, {0.4, BOARD_HOME}});
    co_await Moved(BOARD, Key::scale_xy, At{0, 1}, At{0.4, 0});
    PlayAudio("sfx", "hide_open2");
    co_await Clip("anm_drape_mmg_open", "cover_mmg_open");
    PlayAudio("sfx", "win_mmg");
  }
};
}  // namespace

std::shared_ptr<Puzzle> DrapePuzzle() { return std::make_shared<SlidingTiles>(); }
