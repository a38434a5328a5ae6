// The wood stack: eight pieces on nine cells slide into one another by their open sides, until all lie in the middle.
#include "levels/level1/rm_castlewall/wood_puzzle.hpp"

#include <algorithm>
#include <array>
#include <string>

#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int PIECES = 8, WIDTH = 3, CELLS = WIDTH * WIDTH, MIDDLE = CELLS / 2, OUTSIDE = -1;
constexpr double ARROWS_TIME = 0.25, MOVE_TIME = 0.35;
const std::string BOARD = "obj_wood_mmg", ARROWS = "obj_wood_mmg_arrow", PLATE = "anm_wood_open_plate2";

// The grid stands on a corner, so "left" is the upper left of the screen.
constexpr Point POSITIONS[CELLS] = {{2, -140}, {70, -71},  {140, -2}, {-68, -72}, {1, -1},
                                    {70, 68},  {-139, -2}, {-69, 68}, {2, 137}};
enum Side { LEFT, UP, RIGHT, DOWN, SIDE_COUNT };
constexpr struct {
  const char* name;
  int rows, columns;
} SIDES[] = {{"left", 0, -1}, {"up", -1, 0}, {"right", 0, 1}, {"down", 1, 0}};

// From 1, the smallest.
const struct {
  double arrow_distance;
  std::vector<int> open;
} PIECE[] = {{},
             {21, {LEFT, UP, RIGHT, DOWN}},
             {26, {LEFT, UP}},
             {29, {LEFT, DOWN}},
             {30, {LEFT, UP}},
             {35, {LEFT, DOWN}},
             {39, {RIGHT, UP}},
             {43, {RIGHT, DOWN}},
             {45, {LEFT, DOWN}}};

std::string Piece(int number) { return "obj_wood_mmg_part_" + std::to_string(number); }
std::string Arrow(int side, const std::string& kind = "spr") { return kind + "_wood_mmg_arrow_" + SIDES[side].name; }

using Stack = std::vector<int>;  // its lead, the largest piece, first
using Layout = std::array<Stack, CELLS>;

// A save has rows of cells, and a 0 in an empty one.
Layout LayoutOf(const Value& saved) {
  Layout layout;
  for (int cell = 0; cell < CELLS; ++cell)
    for (auto& piece : saved.At(cell / WIDTH).At(cell % WIDTH).Items())
      if (piece != 0) layout[cell].push_back(piece.Int());
  return layout;
}
Value AsSaved(const Layout& layout) {
  Value::List rows(WIDTH);
  for (int cell = 0; auto& stack : layout)
    rows[cell++ / WIDTH].Push(stack.empty() ? Value::List(1, 0) : Value::List(stack.begin(), stack.end()));
  return rows;
}

int CellOf(const Layout& layout, int piece) {
  return std::ranges::find_if(layout, [=](auto& stack) { return std::ranges::count(stack, piece); }) - layout.begin();
}
int Neighbour(int cell, int side) {
  int row = cell / WIDTH + SIDES[side].rows, column = cell % WIDTH + SIDES[side].columns;
  return row < 0 || row >= WIDTH || column < 0 || column >= WIDTH ? OUTSIDE : row * WIDTH + column;
}

// Of two pieces that meet, the larger must be open towards the smaller. They join if they are next in size, and block
// the way if they are not. The first pair that does either decides.
bool Fits(const Stack& moving, const Stack& resting, int side) {
  for (int comes : moving)
    for (int lies : resting) {
      int facing = comes > lies ? side : (side + 2) % SIDE_COUNT;
      bool open = std::ranges::count(PIECE[std::max(comes, lies)].open, facing);
      if (open == (std::abs(comes - lies) == 1)) return open;
    }
  return resting.empty();
}

void PutDown(const Layout& layout) {
  for (int cell = 0; cell < CELLS; ++cell)
    for (int piece : layout[cell])
      Set(Piece(piece), {.pos_x = POSITIONS[cell].x, .pos_y = POSITIONS[cell].y, .input = piece == layout[cell][0]});
}

Until HideArrows() {
  Set(ARROWS, {.input = false});
  return Moved(ARROWS, Key::alp, At{ARROWS_TIME, 0});
}

class WoodStacks : public Puzzle {
 public:
  WoodStacks() : Puzzle("wood") {}

 private:
  SavedFields Fields() const override {
    auto stack = [](const Value& saved) { return ListOf(saved.Size(), Whole(0, PIECES))(saved); };
    return {{"state", AsSaved({{{1}, {2}, {3}, {4}, {}, {5}, {6}, {7}, {8}}}), ListOf(WIDTH, ListOf(WIDTH, stack))}};
  }

  bool FitsTogether() const override {
    Stack all = NumbersIn(Saved("state"));
    std::erase(all, 0);
    return std::ranges::is_permutation(all, Stack{1, 2, 3, 4, 5, 6, 7, 8});
  }

  void BindPieces() override {
    for (int i = 1; i <= PIECES; ++i) {
      BindPiece(Piece(i), OwnMove([this, i] { return Select(i); }));
      Set(Piece(i), {.pos_z = 10 - i});
    }
    for (int side = 0; side < SIDE_COUNT; ++side) {
      BindPiece(Arrow(side, "obj"), OwnMove([this, side] { return Move(side); }), Arrow(side) + "_focus");
    }
  }

  void ShowState() override {
    Halt();
    PutDown(LayoutOf(Saved("state")));
  }

  void Halt() override {
    selected_ = 0;
    StopAnimation(ARROWS, Key::alp);
    Set(ARROWS, {.alp = 0, .input = false});
  }

  Act Select(int lead) {
    PlayAudio("sfx", "clk_chip1");
    int before = std::exchange(selected_, 0);
    if (before) co_await HideArrows();
    if (before != lead) co_await ShowArrows(lead);
  }

  Act ShowArrows(int lead) {
    selected_ = lead;
    Layout layout = LayoutOf(Saved("state"));
    int cell = CellOf(layout, lead);
    for (int side = 0; side < SIDE_COUNT; ++side) {
      int to = Neighbour(cell, side);
      bool allowed = to != OUTSIDE && Fits(layout[cell], layout[to], side);
      auto [name, rows, columns] = SIDES[side];
      double d = PIECE[lead].arrow_distance;
      Set(Arrow(side),
          {.pos_x = d * (columns - rows), .pos_y = d * (columns + rows), .alp = allowed, .input = allowed});
    }
    Set(ARROWS, {.pos_x = POSITIONS[cell].x, .pos_y = POSITIONS[cell].y, .input = true});
    Animate(ARROWS, Key::scale_xy, {{0, 0.7}, {ARROWS_TIME, 0.85}});
    co_await Moved(ARROWS, Key::alp, At{ARROWS_TIME, 1});
  }

  Act Move(int side) {
    PlayAudio("sfx", "chip_replace2");
    Layout layout = LayoutOf(Saved("state"));
    int from = CellOf(layout, selected_), to = Neighbour(from, side);
    for (int piece : std::exchange(layout[from], {})) {
      Animate(Piece(piece), Key::pos_xy, {{MOVE_TIME, POSITIONS[to]}});
      layout[to].push_back(piece);
    }
    std::ranges::sort(layout[to], std::greater());
    co_await HideArrows();
    co_await Wait(MOVE_TIME - ARROWS_TIME);
    if (layout[MIDDLE].size() == PIECES) co_return co_await Win();
    Save("state", AsSaved(layout));
    PutDown(layout);
    co_await ShowArrows(layout[to][0]);
  }

  Act Solve() override {
    Halt();
    for (int i = 1; i <= PIECES; ++i) SetPosition(Piece(i), POSITIONS[MIDDLE]);
    co_await Win();
  }

  Act Finale() override {
    Animate(BOARD, Key::alp, {{0.3, 1}, {0.6, 0}});
    Animate(BOARD, Key::scale_xy, {{0.3, 1}, {0.6, 0}});
    Animate(BOARD, Key::pos_xy, {{0.3, 0}, {0.6, PositionIn(PLATE, Parent(BOARD))}});
    PlayAudio("sfx", "win_mmg");
    co_await Wait(0.8);
    PlayAudio("sfx", "hide_opens2");
    co_await Clip(PLATE, "open");
  }

  int selected_ = 0;  // the largest piece of the stack that has the arrows
};
}  // namespace

std::shared_ptr<Puzzle> WoodPuzzle() { return std::make_shared<WoodStacks>(); }
