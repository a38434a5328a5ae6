// The pit under the Floor Plate: twelve weights hang in four shafts. The lowest of one goes along the rail to the first
// free place of another, until all hang as the mason drew them.
#include "levels/common/puzzle/puzzle_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int COLUMNS = 4, CELLS = 4;
using Layout = std::vector<std::vector<int>>;  // the weights of each column, from the top
const Layout START = {{1, 11, 3}, {2, 4, 12, 6}, {10}, {7, 9, 8, 5}};
const Layout SOLVED = {{10, 11, 12}, {1, 2, 3, 4}, {8, 9}, {5, 6, 7}};
constexpr double X_POS[COLUMNS] = {145, 399, 655, 899}, Y_POS[CELLS] = {265, 361, 456, 552}, RAIL_Y = 653;

const std::string HOLDER = "obj_floor_detailes", GRIT = "obj_floor_grit";
std::string Weight(int number) { return "spr_floor_detail" + std::to_string(number); }

Value::List AsSaved(const Layout& layout) {
  Value::List columns;
  for (auto& weights : layout) {
    Value::List cells(weights.begin(), weights.end());
    while (cells.size() < CELLS) cells.emplace_back(0);
    columns.emplace_back(cells);
  }
  return columns;
}

void Hang(const Layout& layout) {
  for (int column = 0; column < COLUMNS; ++column)
    for (size_t cell = 0; cell < layout[column].size(); ++cell) {
      std::string weight = Weight(layout[column][cell]);
      for (Key way : {Key::pos_x, Key::pos_y}) StopAnimation(weight, way);
      Set(weight, {.pos_x = X_POS[column], .pos_y = Y_POS[cell]});
    }
}

void TrickleGrit(int column) {
  Set(GRIT, {.pos_x = X_POS[column]});
  Animate(GRIT, Key::alp, {{0, 0}, {0.2, 1}, {0.7, 1}, {1.2, 0}});
}

class Floor : public PuzzleScene {
  PuzzleTable Table() override {
    return {.ambience = {"firstfloor_env"}, .here = {[] { Hang(SOLVED); }}, .from = "firstfloor", .exit = "firstfloor"};
  }

  SavedFields Fields() const override { return {Arrangement("state", AsSaved(START))}; }

  Layout SavedLayout() const {
    Layout layout(COLUMNS);
    for (int column = 0; column < COLUMNS; ++column)
      for (auto& cell : Saved("state").At(column).Items())
        if (cell.Int() != 0) layout[column].push_back(cell.Int());
    return layout;
  }

  void BindPieces() override {
    for (int column = 0; column < COLUMNS; ++column) {
      std::string area = "obj_floor_column" + std::to_string(column + 1);
      BindPiece(area, [this, column] { ClickColumn(column); });
    }
  }

  void ShowState() override {
    selected_.Clear();
    Hang(SavedLayout());
  }

  void ClickColumn(int column) {
    std::vector<int> weights = SavedLayout()[column];
    if (selected_.IsOtherThan(column)) {
      if (weights.size() < CELLS) Move(*selected_, column);
    } else if (!weights.empty()) {
      selected_.Toggle(column, Weight(weights.back()));
      PlayAudio("sfx", "clk_chip_rock");
    }
  }

  // The next weight may be chosen, and sent off, while this one is on its way.
  Act Move(int from, int to) {
    Layout layout = SavedLayout();
    std::string weight = Weight(layout[from].back());
    double y = Y_POS[layout[to].size()];
    layout[to].push_back(layout[from].back());
    layout[from].pop_back();
    std::optional<Locked> end;
    if (layout == SOLVED) end.emplace();
    else Save("state", AsSaved(layout));

    selected_.Clear();
    TrickleGrit(from);
    PlayAudio("sfx", "start_move");
    Animate(weight, Key::pos_x, {{0.4, X_POS[from]}, {0.8, X_POS[to]}});
    Animate(weight, Key::pos_y, {{0.4, RAIL_Y, EASE_SLOW_END}, {0.8, RAIL_Y}, {1.2, y, EASE_BOTH}});
    co_await Wait(1);
    PlayAudio("sfx", "finish_move_placing");
    co_await Wait(0.2);
    if (end) co_await Win();
  }

  Act Solve() override {
    co_await Fade(HOLDER, 1, 0, 0.3);
    selected_.Clear();
    Hang(SOLVED);
    co_await Moved(HOLDER, Key::alp, At{0.5, 1}, At{1.2, 1});
    co_await Win();
  }

  Selection selected_{"spr_floor_detail_light"};  // a column
};
const ModuleClass<Floor> floor_puzzle("levels/level2/mg_floor/mg_floor");
}  // namespace
