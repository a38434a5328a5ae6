// The Ring of Signs: twelve counters ride in a ring. Two holders, facing each other, each take one out while it turns.
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <optional>

#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Keeps the ring as fourteen numbers, twelve cells and two holders, and lays the pictures out from
// them after every change. A click swaps a holder with the cell beside it, and an arrow rotates
// the twelve cells while the holders stand still. Both change board_ and lay the symbols anew, and
// the animation of a turn merely catches up with numbers that are already final. EndMove then
// either wins or saves the cells and holders together.
constexpr int CELLS = 12;
constexpr double ANG_DIFF = 2 * std::numbers::pi / CELLS, TURN_TIME = 0.5, SLIDE_TIME = 0.4;
const std::string RING = "obj_ofchest_ext_center";
std::string Symbol(int number) { return "spr_ofchest_ext_symbol" + std::to_string(number); }
std::string Light(int number) { return "spr_ofchest_ext_symbol_light" + std::to_string(number); }

struct Holder {
  const char* side;  // also its saved field
  int cell;
  double out;
  Cursor outwards, inwards;
  std::string Object() const { return std::string("obj_ofchest_ext_") + side; }
};
constexpr Holder HOLDERS[] = {{"right", 1, 80, CURSOR_RIGHT, CURSOR_LEFT}, {"left", 7, -80, CURSOR_LEFT, CURSOR_RIGHT}};

// The symbols by place, 0 for none: the cells, then the holders.
struct Board {
  std::array<int, CELLS + 2> places;
  bool operator==(const Board&) const = default;
  int& Beside(const Holder& holder) { return places[holder.cell - 1]; }
  // The index comes from the address, so this needs a reference into HOLDERS itself; a copied
  // Holder would give nonsense. Right is places[12], left places[13].
  int& In(const Holder& holder) { return places[CELLS + (&holder - HOLDERS)]; }
  Value::List Cells() const { return {places.begin(), places.begin() + CELLS}; }
};
// The two numbers not listed are zero, so both holders are empty, and a board equals HOME only
// with nothing held.
constexpr Board START{{3, 4, 1, 2, 9, 11, 10, 7, 12, 6, 5, 8}}, HOME{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}};

class RingOfSigns : public PuzzleScene {
  PuzzleTable Table() override { return {.ambience = {"ofchest_env"}, .exit = "hutinwoods"}; }

  SavedFields Fields() const override {
    return {{"state", START.Cells(), ListOf(CELLS, Whole(0, CELLS))},
            {"right", 0, Whole(0, CELLS)},
            {"left", 0, Whole(0, CELLS)}};
  }
  // A replay always begins anew.
  bool FitsTogether() const override {
    // Each symbol must be there once, in the ring or in a holder, along with exactly two gaps.
    return !IsReplay() && std::ranges::is_permutation(SavedBoard().places, HOME.places);
  }
  Board SavedBoard() const {
    Board board{};
    for (int i = 0; i < CELLS; ++i) board.places[i] = Saved("state").At(i).Int();
    for (auto& holder : HOLDERS) board.In(holder) = Saved(holder.side).Int();
    return board;
  }

  void BindPieces() override {
    for (int symbol = 1; symbol <= CELLS; ++symbol)
      Set(Symbol(symbol), {.event_mdown = [this, symbol] { ClickSymbol(symbol); },
                           .event_menter = [this, symbol] { EnterSymbol(symbol); },
                           .event_mleave = [] { SetCursor(CURSOR_DEFAULT); }});
    BindArrow("spr_ofchest_ext_arrow_light1", 1);
    BindArrow("spr_ofchest_ext_arrow_light2", -1);
  }

  void BindArrow(const std::string& arrow, int by) {
    auto hover = [arrow](bool over) {
      return [=] {
        Set(arrow, {.alp = over ? 1 : 0});
        SetCursor(over ? CURSOR_HAND : CURSOR_DEFAULT);
      };
    };
    Set(arrow, {.event_mdown = [this, by] { Turn(by); }, .event_menter = hover(true), .event_mleave = hover(false)});
  }

  void ShowState() override {
    board_ = SavedBoard();
    StopAnimation(RING, Key::ang);
    Set(RING, {.ang = 0});
    LaySymbols();
    ShowLights();
  }

  void LaySymbols() {
    auto put = [](int symbol, const std::string& group, int cell, double out) {
      if (!symbol) return;
      Attach(Symbol(symbol), group);
      // Angle 0 is the symbol's home, so the angle is its distance from there: symbol 3 in cell 1
      // stands at -2 cells, or -60 degrees.
      Set(Symbol(symbol), {.pos_x = out, .ang = (cell - symbol) * ANG_DIFF});
    };
    for (int cell = 1; cell <= CELLS; ++cell) put(board_.places[cell - 1], RING, cell, 0);
    for (auto& holder : HOLDERS) put(board_.In(holder), holder.Object(), holder.cell, holder.out);
  }

  void ShowLights() {
    std::map<std::string, bool> pearls;
    for (int cell = 1; cell <= CELLS; ++cell) pearls[Light(cell)] = board_.places[cell - 1] == cell;
    LightHomes(pearls);
  }

  // The holder that it can slide into or out of, if any.
  const Holder* WayOf(int symbol) {
    for (auto& holder : HOLDERS) {
      int held = board_.In(holder), beside = board_.Beside(holder);
      // A held symbol needs a gap beside it, and one in the ring needs an empty holder. With 3
      // held and 8 beside it, neither can move.
      if ((held == symbol && !beside) || (beside == symbol && !held)) return &holder;
    }
    return nullptr;
  }

  void EnterSymbol(int symbol) {
    if (auto* holder = WayOf(symbol)) SetCursor(board_.In(*holder) ? holder->inwards : holder->outwards);
  }

  Act ClickSymbol(int symbol) {
    PlayAudio("sfx", "chip_replace2");
    const Holder* holder = WayOf(symbol);
    if (!holder) co_return;
    Locked input;
    // The numbers already tell where the ring will stop, but the picture isn't there yet. What is
    // left of a turn never exceeds TURN_TIME.
    if (Get(RING).ang != 0) co_await Wait(TURN_TIME);  // it still turns
    bool back = board_.In(*holder);
    Attach(Symbol(symbol), holder->Object());
    co_await Moved(Symbol(symbol), Key::pos_x, At{SLIDE_TIME, back ? 0 : holder->out});
    // One of the two is 0, so the same swap serves for taking out and for putting back.
    std::swap(board_.In(*holder), board_.Beside(*holder));
    LaySymbols();
    ShowLights();
    // Nothing can be won while a counter is out, so taking one out ends no move; the next turn
    // saves it.
    if (back) co_await EndMove();
  }

  // The next turn may begin before this one has ended, and takes over what is left of it.
  Act Turn(int by) {
    PlayAudio("sfx", "clk_arrow1");
    auto first = board_.places.begin();
    // For by = 1 the middle is cell 12, whose symbol comes to cell 1. For by = -1 the remainder
    // brings 13 down to 1, and cell 2 comes to cell 1.
    std::rotate(first, first + (CELLS - by) % CELLS, first + CELLS);
    LaySymbols();
    std::optional<Locked> at_home;
    // Input stays open for a further turn, except when this one brings all home: then another
    // press would spoil the win before the ring has stopped.
    if (board_ == HOME) at_home.emplace();
    // The symbols have just jumped one cell on, so the ring is set back by as much and nothing
    // seems to move yet. With -10 degrees left of the last turn, a forward one starts from -40.
    double left = Get(RING).ang - by * ANG_DIFF;
    co_await Moved(RING, Key::ang, At{0, left}, At{TURN_TIME, 0, EASE_BOTH});
    ShowLights();
    co_await EndMove();
  }

  Act EndMove() {
    if (board_ == HOME) co_return co_await Win();
    Save("state", board_.Cells());
    for (auto& holder : HOLDERS) Save(holder.side, board_.In(holder));
  }

  Act Solve() override {
    for (int symbol = 1; symbol <= CELLS; ++symbol) {
      Animate(Symbol(symbol), Key::ang, {{0.5, 0, EASE_BOTH}});
      Animate(Symbol(symbol), Key::pos_x, {{0.5, 0, EASE_BOTH}});
      Animate(Light(symbol), Key::alp, {{0.4, Get(Light(symbol)).alp}, {0.6, 1}});
    }
    for (auto sound : {"light5", "win_ofchest"}) PlayAudio("sfx", sound);
    co_await Wait(0.8);
    co_await Win();
  }

  Act Finale() override {
    PlayAudio("sfx", "win_ofchest");
    co_return;
  }

  Board board_ = START;
};
const ModuleClass<RingOfSigns> ofchest_ext("levels/levelext/mg_ofchest_ext/mg_ofchest_ext");
}  // namespace
