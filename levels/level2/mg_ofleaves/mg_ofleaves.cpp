// The Panel of Leaves: two neighbours of one shape or one colour change places, until each bough bears one shape and
// each column one colour. Then the little door in the trunk opens.
#include <algorithm>
#include <array>
#include <span>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Cells count from 0, row by row. A leaf has the number of the cell it belongs on.
constexpr int ROWS = 3, COLUMNS = 4, CELLS = ROWS * COLUMNS;
using Layout = std::array<int, CELLS>;
constexpr Layout START = {7, 1, 6, 0, 10, 9, 8, 11, 3, 5, 2, 4}, SOLVED = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};
constexpr Point POS[CELLS] = {{201, 252}, {406, 252}, {658, 252}, {863, 252}, {203, 404}, {408, 404},
                              {661, 404}, {866, 404}, {200, 557}, {405, 558}, {656, 557}, {863, 557}};
constexpr const char* COLORS[COLUMNS] = {"blue", "red", "green", "gold"};
constexpr double SLIDE_TIME = 0.5;

const std::string LAYERS = "assets/levels/level2/mg_ofleaves/layers/", TEMPLATE = "spr_ofleaves_part";
const std::string LEAVES = "obj_ofleaves_puzzles", DOOR = "anm_ofleaves_door", CUPBOARD = "obj_ofleaves_open";

int Shape(int leaf) { return leaf / COLUMNS + 1; }
int Color(int leaf) { return leaf % COLUMNS + 1; }
std::string Suffix(int leaf) { return "_" + std::to_string(Shape(leaf)) + "_" + std::to_string(Color(leaf)); }
std::string Leaf(int leaf) { return TEMPLATE + Suffix(leaf); }
std::string Light(int leaf) { return TEMPLATE + "_light" + Suffix(leaf); }
bool AreAlike(int a, int b) { return Shape(a) == Shape(b) || Color(a) == Color(b); }
bool AreNeighbours(int a, int b) {
  return std::abs(a / COLUMNS - b / COLUMNS) + std::abs(a % COLUMNS - b % COLUMNS) == 1;
}

Value::List AsSaved(const Layout& layout) {
  Value::List rows;
  for (int row = 0; row < ROWS; ++row) {
    Value::List pairs;
    for (int leaf : std::span(layout).subspan(row * COLUMNS, COLUMNS))
      pairs.emplace_back(Value::List{Shape(leaf), Color(leaf)});
    rows.emplace_back(pairs);
  }
  return rows;
}

void LeaveWithMark() { GotoRoom("rm_firstfloor"); }

class PanelOfLeaves : public PuzzleScene {
  PuzzleTable Table() override {
    return {.ambience = {"firstfloor_env"},
            .here = {LastFrame(DOOR, "door_open"), Reveal(CUPBOARD), Erase(LEAVES)},
            .from = "firstfloor",
            .story = {EventRow{.event = "win_ofleaves", .here = {Enable("spr_ofleaves_prisonersmark")}},
                      PickRow{.item = "prisonersmark", .needs = {"win_ofleaves"}, .then = LeaveWithMark}}};
  }

  SavedFields Fields() const override {
    return {{"state", AsSaved(START), ListOf(ROWS, ListOf(COLUMNS, ListOf(2, Whole(1, COLUMNS))))}};
  }
  bool FitsTogether() const override { return std::ranges::is_permutation(SavedLayout(), SOLVED); }
  Layout SavedLayout() const {
    Layout layout;
    for (int cell = 0; cell < CELLS; ++cell) {
      const Value& pair = Saved("state").At(cell / COLUMNS).At(cell % COLUMNS);
      layout[cell] = (pair.At(0).Int() - 1) * COLUMNS + pair.At(1).Int() - 1;
    }
    return layout;
  }
  int CellOf(int leaf) const {
    Layout layout = SavedLayout();
    return std::ranges::find(layout, leaf) - layout.begin();
  }

  void BindPieces() override {
    for (int leaf : SOLVED) {
      std::string picture = LAYERS + std::to_string(Shape(leaf)) + "_" + COLORS[Color(leaf) - 1];
      Copy(TEMPLATE, Suffix(leaf), LEAVES);
      Set(Leaf(leaf), {.res = picture});
      Set(Light(leaf), {.res = picture + "_light"});
      BindPiece(Leaf(leaf), [this, leaf] { ClickPuzzle(leaf); });
    }
  }

  void ShowState() override {
    Select({});
    for (int leaf : SOLVED) SetPosition(Leaf(leaf), POS[CellOf(leaf)]);
  }

  void Select(std::optional<int> leaf) {
    if (selected_) Set(Light(*selected_), {.alp = 0});
    selected_ = leaf;
    if (selected_) Set(Light(*selected_), {.alp = 1});
  }

  void ClickPuzzle(int leaf) {
    if (!selected_ || selected_ == leaf) PlayAudio("sfx", "clk_chip2");
    if (selected_ == leaf) Select({});
    else if (selected_ && AreAlike(*selected_, leaf) && AreNeighbours(CellOf(*selected_), CellOf(leaf)))
      Exchange(*selected_, leaf);
    else Select(leaf);
  }

  Act Exchange(int first, int second) {
    Locked input;
    Select({});
    PlayAudio("sfx", "chip_replace3");
    Animate(Leaf(first), Key::pos_xy, {{SLIDE_TIME, POS[CellOf(second)]}});
    co_await Moved(Leaf(second), Key::pos_xy, At{SLIDE_TIME, POS[CellOf(first)]});
    Layout layout = SavedLayout();
    std::swap(layout[CellOf(first)], layout[CellOf(second)]);
    if (layout == SOLVED) co_await Win();
    else Save("state", AsSaved(layout));
  }

  Act Solve() override {
    Select({});
    for (int leaf : SOLVED) Animate(Leaf(leaf), Key::pos_xy, {{SLIDE_TIME, POS[leaf], EASE_BOTH}});
    co_await Wait(SLIDE_TIME);
    co_await Win();
  }

  Act Finale() override {
    Set(CUPBOARD, {.visible = true});
    Set(LEAVES, {.visible = false});
    PlayAudio("sfx", "cabinet_door_open");
    co_await Clip(DOOR, "door_open");
  }

  std::optional<int> selected_;
};
const ModuleClass<PanelOfLeaves> of_leaves("levels/level2/mg_ofleaves/mg_ofleaves");
}  // namespace
