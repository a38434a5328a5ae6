// The Lighthouse Lock: eleven pairs of cargo marks under lids. An eye shows one row or column at a time.
#include <algorithm>
#include <optional>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Hides marks under lids and takes them away in equal pairs. An eye only changes how opaque the
// lids are, while pressing a lid selects its cell or, if the selected one bears the same mark,
// removes both. The saved state holds a flag for every cell, true where nothing is left, and it is
// the sole record of what is gone; the selection lives in current_tile_ and is dropped on every
// load.
constexpr int SIDE = 5, EYES = 2 * SIDE;
// The tens are the kind of plate, the ones the mark on it.
constexpr int SIGNS[SIDE][SIDE] = {
    {0, 31, 12, 24, 0}, {21, 11, 12, 23, 0}, {33, 21, 13, 31, 32}, {11, 22, 32, 14, 24}, {23, 14, 13, 22, 33}};

const std::string LAYERS = "assets/levels/levelext/mg_oflighthouse/layers/", HOVERED = "spr_oflighthouse_eye_light",
                  RING = "spr_oflighthouse_eye_round_light", SIGN_LIGHT = "spr_oflighthouse_sign_light",
                  TILE_LIGHT = "spr_oflighthouse_tile_light", WIN = "anm_oflighthouse_win";
std::string Eye(int number) { return "spr_oflighthouse_eye" + std::to_string(number); }

struct Cell {
  int row, column;  // from 0
  bool operator==(const Cell&) const = default;
  int Mark() const { return SIGNS[row][column]; }
  std::string Kind() const { return std::to_string(Mark() / 10); }
  std::string Place() const { return std::to_string(row + 1) + "_" + std::to_string(column + 1); }
  std::string Sign() const { return "spr_oflighthouse_sign_" + Place(); }
  std::string Tile() const { return "spr_oflighthouse_tile_" + Place(); }
  // Eyes 1 to 5 look along the rows and 6 to 10 down the columns, so the cell at row 4, column 2,
  // counted from 0, is seen by eyes 5 and 8. Eye 0 sees none.
  bool IsSeenBy(int eye) const { return eye == row + 1 || eye == SIDE + column + 1; }
};
std::vector<Cell> SignedCells() {
  std::vector<Cell> cells;
  for (int row = 0; row < SIDE; ++row)
    for (int column = 0; column < SIDE; ++column)
      if (SIGNS[row][column]) cells.push_back({row, column});
  return cells;
}

template <class Test>
Value::List AsSaved(Test is_gone) {
  Value::List rows;
  for (int row = 0; row < SIDE; ++row) {
    Value::List flags;
    for (int column = 0; column < SIDE; ++column) flags.emplace_back(is_gone(Cell{row, column}));
    rows.emplace_back(flags);
  }
  return rows;
}

class LighthouseLock : public PuzzleScene {
  PuzzleTable Table() override {
    if (IsReplay()) return {};
    return {.ambience = {"oflighthouse_env"}, .exit = "coast"};
  }

  SavedFields Fields() const override {
    // The three cells without a mark count as gone from the start.
    return {{"state", AsSaved([](Cell cell) { return !cell.Mark(); }), ListOf(SIDE, ListOf(SIDE, Flag()))}};
  }
  bool IsGone(Cell cell) const { return Saved("state").At(cell.row).At(cell.column) == Value(true); }
  int SignsLeft() const {
    return std::ranges::count_if(SignedCells(), [this](Cell cell) { return !IsGone(cell); });
  }
  bool FitsTogether() const override {
    // Marks go in pairs, so a state with one of a pair gone and the other still there is refused,
    // and so is an empty board.
    for (Cell one : SignedCells())
      for (Cell other : SignedCells())
        if (one.Mark() == other.Mark() && IsGone(one) != IsGone(other)) return false;
    return SignsLeft() > 0;
  }

  void BindPieces() override {
    for (Cell cell : SignedCells()) {
      Set(cell.Sign(), {.res = LAYERS + cell.Kind() + "_" + std::to_string(cell.Mark() % 10)});
      BindPiece(cell.Tile(), [this, cell] { PressTile(cell); });
    }
    for (int eye = 1; eye <= EYES; ++eye) {
      auto press = [this, eye] {
        PlayAudio("sfx", "clk_chip7");
        OpenEye(eye);
      };
      auto enter = [eye] {
        SetCursor(CURSOR_HAND);
        Attach(HOVERED, Eye(eye));
      };
      auto leave = [] {
        SetCursor(CURSOR_DEFAULT);
        Detach(HOVERED);
      };
      Set(Eye(eye), {.event_mdown = press, .event_menter = enter, .event_mleave = leave});
    }
  }

  void ShowState() override {
    for (Cell cell : SignedCells()) ShowCell(cell, !IsGone(cell));
    Select({});
    OpenEye(0);
  }

  void ShowCell(Cell cell, bool there) {
    // What is gone is hidden by visible and not by alpha, because OpenEye goes on setting the
    // alpha of all lids, gone ones included.
    Set(cell.Sign(), {.alp = 1, .visible = there});
    Set(cell.Tile(), {.alp = 1, .visible = there, .input = there});
  }

  // 0 shuts them all.
  void OpenEye(int open) {
    open ? Attach(RING, Eye(open)) : Detach(RING);
    for (int eye = 1; eye <= EYES; ++eye) Set(Eye(eye) + "_light", {.alp = eye == open ? 1 : 0});
    // Only the alpha changes and input is left alone, so a lid takes a press whether it is open or
    // shut.
    for (Cell cell : SignedCells()) Set(cell.Tile(), {.alp = cell.IsSeenBy(open) ? 0 : 1});
  }

  void Select(std::optional<Cell> cell) {
    current_tile_ = cell;
    Detach(SIGN_LIGHT);
    Detach(TILE_LIGHT);
    if (!cell) return;
    Set(SIGN_LIGHT, {.res = LAYERS + "add_" + cell->Kind()});
    Attach(SIGN_LIGHT, cell->Sign());
    Attach(TILE_LIGHT, cell->Tile());
  }

  void PressTile(Cell cell) {
    PlayAudio("sfx", "clk_chip_light");
    // This has to come first: a cell also has the same mark as itself and would otherwise be
    // removed as its own pair.
    if (current_tile_ == cell) Select({});
    else if (current_tile_ && current_tile_->Mark() == cell.Mark()) RemovePair(*current_tile_, cell);
    else Select(cell);
  }

  Act RemovePair(Cell one, Cell other) {
    Locked input;
    // This empties current_tile_, from which the first cell came; the cells are passed by value
    // and so outlast it.
    Select({});
    PlayAudio("sfx", "disapier");
    for (auto& piece : {one.Tile(), other.Tile(), one.Sign()}) Animate(piece, Key::alp, {{0.3, 0}});
    // All four pieces fade for the same 0.3 seconds, so waiting for this one is enough.
    co_await Fade(other.Sign(), 1, 0, 0.3);
    ShowCell(one, false);
    ShowCell(other, false);
    // The save doesn't know of this pair yet, so 2 left means that these were the last. Nothing is
    // saved then, as FitsTogether would refuse a board with no signs.
    if (SignsLeft() == 2) co_await Win();
    else Save("state", AsSaved([&](Cell cell) { return IsGone(cell) || cell == one || cell == other; }));
  }

  Act Finale() override {
    co_await Fade("obj_oflighthouse_minigame", 1, 0, 0.3);
    Set("obj_oflighthouse_anims", {.alp = 0});
    Set(WIN, {.alp = 1});
    PlayAudio("sfx", "lock_open1");
    co_await Clip(WIN, "anm_win");
  }

  std::optional<Cell> current_tile_;
};
const ModuleClass<LighthouseLock> oflighthouse("levels/levelext/mg_oflighthouse/mg_oflighthouse");
}  // namespace
