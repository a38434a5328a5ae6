// The Smithy's Lock: nine plates with a punch mark on each side. Two change places, or one is turned by half, until the
// marks agree across all twelve seams.
#include <algorithm>
#include <array>
#include <numbers>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int COLUMNS = 3, CELLS = 9, KINDS = 4;
// Clockwise from the top, so the opposite side is always two further on. Mark and Matches rely on
// this order, and so do the rows of MARKS.
enum Side { TOP, RIGHT, BOTTOM, LEFT, SIDES };
// By plate. 1 is the nail, 2 the horseshoe, 3 the hammer, 4 the flame.
constexpr int MARKS[CELLS][SIDES] = {{3, 3, 1, 1}, {4, 4, 3, 3}, {4, 1, 1, 4}, {1, 3, 3, 1}, {3, 2, 2, 3},
                                     {1, 1, 2, 2}, {3, 4, 4, 3}, {2, 2, 4, 4}, {2, 1, 1, 2}};

const std::string HOVERED = "spr_entrering_light_enter", BUTTON = "spr_entrering_button",
                  BUTTON_HOLDER = "obj_entrering_button", WIN = "anm_entrering_win";
std::string Plate(int number) { return "spr_entrering_plate" + std::to_string(number); }
std::string Square(int number) { return "spr_entrering_square" + std::to_string(number); }

// The side is RIGHT or BOTTOM, as Seams makes no others. Lights are named by cells from 1: cell 0
// with next 3 is spr_entrering_light1_4.
struct Seam {
  int cell, next;  // from 0
  Side side;       // of the cell
  std::string Light() const {
    return "spr_entrering_light" + std::to_string(cell + 1) + "_" + std::to_string(next + 1);
  }
};
// Each cell adds only the seams to its right and below it, so none comes twice: six across and six
// down. Cell 4 gives 4-5 and 4-7, cell 8 gives none.
std::vector<Seam> Seams() {
  std::vector<Seam> seams;
  for (int cell = 0; cell < CELLS; ++cell) {
    if (cell % COLUMNS < COLUMNS - 1) seams.push_back({cell, cell + 1, RIGHT});
    if (cell + COLUMNS < CELLS) seams.push_back({cell, cell + COLUMNS, BOTTOM});
  }
  return seams;
}

// Plates are numbered from 1, cells from 0. Rotations go by plate and not by cell, so a turned
// plate stays turned when it changes places.
struct Board {
  std::array<int, CELLS> plates;       // by cell
  std::array<int, CELLS> rotations{};  // by plate

  // The plates must be a permutation of 1 to 9. For a number that is not there this would give 9,
  // one past the last cell.
  int CellOf(int plate) const { return std::ranges::find(plates, plate) - plates.begin(); }
  int Mark(int cell, int side) const {
    int plate = plates[cell] - 1;
    // A half turn shifts the sides by two, so a turned plate shows its bottom mark on top. The
    // remainder also lets callers pass a side above 3: Matches asks for BOTTOM + 2, which is 4 and
    // wraps to TOP.
    return MARKS[plate][(side + 2 * rotations[plate]) % SIDES];
  }
  bool Matches(const Seam& seam) const { return Mark(seam.cell, seam.side) == Mark(seam.next, seam.side + 2); }
  Value::List Field() const {
    Value::List cells;
    for (int cell = 0; cell < CELLS; ++cell)
      cells.emplace_back(Value::List{Mark(cell, TOP), Mark(cell, RIGHT), Mark(cell, BOTTOM), Mark(cell, LEFT)});
    return cells;
  }
};
// HOME is the arrangement Solve heads for, with no plate turned. Its plates also serve as the list
// of all plate numbers in the loops below.
constexpr Board START{{2, 4, 6, 8, 9, 3, 1, 5, 7}}, HOME{{1, 2, 3, 4, 5, 6, 7, 8, 9}};

class SmithysLock : public PuzzleScene {
  PuzzleTable Table() override { return {.ambience = {"secretdungeon_env"}, .from = "harbor", .exit = "harbor"}; }

  SavedFields Fields() const override {
    return {Arrangement("field_plates", AsList(START.plates)),
            {"rotations", AsList(START.rotations), ListOf(CELLS, Whole(0, 1))},
            {"field", START.Field(), ListOf(CELLS, ListOf(SIDES, Whole(1, KINDS)))}};
  }

  // Plates and rotations are enough to rebuild the board. The third field, the marks by cell,
  // follows from them and isn't read here.
  Board SavedBoard() const {
    Board board{};
    for (int i = 0; i < CELLS; ++i) {
      board.plates[i] = Saved("field_plates").At(i).Int();
      board.rotations[i] = Saved("rotations").At(i).Int();
    }
    return board;
  }

  void BindPieces() override {
    for (int plate : HOME.plates) {
      // Plate n is expected to lie on cell n - 1 when the pieces are bound, so its position
      // becomes that cell's place. This has to happen before SetState moves any plate.
      coord_[plate - 1] = PositionOf(Plate(plate));
      Set(Plate(plate), {.event_mdown = [this, plate] { PressPlate(plate); },
                         .event_menter = [plate] { Attach(HOVERED, Plate(plate)); },
                         .event_mleave = [] { Detach(HOVERED); }});
    }
    Set(BUTTON, {.event_mdown = [this] { RotateChip(); },
                 .event_menter = [] { Set(BUTTON + "_light", {.alp = 1}); },
                 .event_mleave = [] { Set(BUTTON + "_light", {.alp = 0}); }});
  }

  void ShowState() override { SetState(SavedBoard()); }
  // The save keeps the last move until the next one is made.
  void Reset() override { SetState(START); }

  // The one way to put a whole board on screen. The board is stored first because SetLights reads
  // it. Setting pos_z to 0 undoes Lift, and the angle is set afresh to 0 or half a turn, so turns
  // don't add up.
  void SetState(const Board& board) {
    board_ = board;
    Deselect();
    for (int plate : HOME.plates) {
      Point place = coord_[board.CellOf(plate)];
      Set(Plate(plate), {.pos_x = place.x, .pos_y = place.y, .pos_z = 0});
      Set(Square(plate), {.ang = board.rotations[plate - 1] * std::numbers::pi});
    }
    SetLights();
  }

  void SetLights() {
    bool kindled = false;
    for (auto& seam : Seams()) {
      bool lit = board_.Matches(seam);
      // Looks at the light before the Set below changes it. So the sound comes only when a dark
      // seam lights up, once however many do.
      kindled |= lit && Get(seam.Light()).alp == 0;
      std::string picture =
          (seam.side == RIGHT ? "add_2_" : "add_1_") + std::to_string(board_.Mark(seam.cell, seam.side));
      Set(seam.Light(), {.alp = lit ? 1 : 0, .res = "assets/levels/level3/mg_entrering/layers/" + picture});
    }
    if (kindled) PlayAudio("sfx", "light4");
  }

  // RotateChip reads the selection without asking whether there is one, so the button must take no
  // input while nothing is selected.
  void ShowButton() const {
    Set(BUTTON_HOLDER, {.input = bool(current_)});
    Set(BUTTON + "_ready", {.alp = current_ ? 1 : 0});
  }

  void Deselect() {
    current_.Clear();
    ShowButton();
  }

  // With another plate selected, this press swaps the two. Otherwise it selects the plate, or lets
  // it go if it was the selected one.
  void PressPlate(int plate) {
    if (current_.IsOtherThan(plate)) return void(Swap(*current_, plate));
    current_.Toggle(plate, Plate(plate));
    ShowButton();
    PlayAudio("sfx", "clk_chip5");
  }

  // A plate that moves passes in front of the others and of the seams' light.
  void Lift(int plate) { Set(Plate(plate), {.pos_z = 1}); }

  Act Swap(int one, int other) {
    Locked input;
    // The move is made on a copy. The board on record stays as it was until the pieces have
    // arrived and EndMove sets it.
    Board board = board_;
    int from = board.CellOf(one), to = board.CellOf(other);
    std::swap(board.plates[from], board.plates[to]);
    Deselect();
    Lift(one);
    Lift(other);
    PlayAudio("sfx", "chip_replace3");
    Animate(Plate(one), Key::pos_xy, {{0.5, coord_[to]}});
    // Both plates travel for 0.5, so awaiting the second is enough for both.
    co_await Moved(Plate(other), Key::pos_xy, At{0.5, coord_[from]});
    co_await EndMove(board);
  }

  Act RotateChip() {
    Locked input;
    Board board = board_;
    // The square's name and the new rotation are taken while the selection still stands, since
    // Deselect clears it.
    std::string square = Square(*current_);
    board.rotations[*current_ - 1] ^= 1;
    Lift(*current_);
    Deselect();
    double ang = Get(square).ang;
    // The first key holds the angle until 0.3 while the plate swells, then it turns by 0.6. The
    // scale settles last, at 0.9, so that is the one awaited.
    Animate(square, Key::ang, {{0.3, ang}, {0.6, ang + std::numbers::pi}});
    co_await Moved(square, Key::scale_xy, At{0.3, 1.02}, At{0.6, 1.02}, At{0.9, 1});
    co_await EndMove(board);
  }

  // A winning board goes straight to Win and is not written to the fields, which keep the position
  // before the last move.
  Act EndMove(Board board) {
    SetState(board);
    if (std::ranges::all_of(Seams(), [&](auto& seam) { return board.Matches(seam); })) co_return co_await Win();
    Save("field_plates", AsList(board.plates));
    Save("rotations", AsList(board.rotations));
    Save("field", board.Field());
  }

  // Sends the plates home from any position, with the angles at 0, where all twelve seams agree.
  // The wait of 1 outlasts the 0.5 of the move.
  Act Solve() override {
    Deselect();
    for (int plate : HOME.plates) {
      Lift(plate);
      Animate(Plate(plate), Key::pos_xy, {{0.5, coord_[plate - 1]}});
      Animate(Square(plate), Key::ang, {{0.4, 0}});
    }
    co_await Wait(1);
    co_await Win();
  }

  Act Finale() override {
    for (int cell = 1; cell <= CELLS; ++cell) Set("spr_entrering_frame" + std::to_string(cell), {.alp = 0});
    PlayAudio("sfx", "see_magic");
    co_await Clip(WIN, "anm_mmg_win");
  }

  std::array<Point, CELLS> coord_;
  Board board_ = START;
  Selection current_{"spr_entrering_light_active"};
};
const ModuleClass<SmithysLock> entrering("levels/level3/mg_entrering/mg_entrering");
}  // namespace
