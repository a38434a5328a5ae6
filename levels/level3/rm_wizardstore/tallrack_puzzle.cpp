// The casket's lid: a tile is chosen, and the button turns it by quarters, until the picture is whole.
#include "levels/level3/rm_wizardstore/tallrack_puzzle.hpp"

#include <cmath>
#include <numbers>
#include <string>

#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int TILES = 16;
constexpr int START[TILES] = {0, 1, 1, 0, 3, 1, 1, 0, 2, 2, 1, 3, 3, 0, 1, 0};
constexpr double QUARTER = std::numbers::pi / 2;
const std::string BOARD = "obj_tallrack_mmg", BUTTON = "spr_tallrack_mmg_button";

std::string Tile(int tile) { return "spr_tallrack_mmg_tile" + std::to_string(tile + 1); }

void HoverButton(bool over) {
  Set(BUTTON + "_focus", {.alp = over ? 1.0 : 0.0});
  SetCursor(over ? CURSOR_HAND : CURSOR_DEFAULT);
}

class TurnedTiles : public Puzzle {
 public:
  TurnedTiles() : Puzzle("tallrack") {}

 private:
  SavedFields Fields() const override { return {{"state", AsList(START), ListOf(TILES, Whole(0, 3))}}; }
  int Quarters(int tile) const { return Saved("state").At(tile).Int(); }  // away from home

  // Nothing could turn the two fixed corners home.
  bool FitsTogether() const override { return Quarters(0) == 0 && Quarters(TILES - 1) == 0; }

  void BindPieces() override {
    for (int tile = 1; tile < TILES - 1; ++tile) BindPiece(Tile(tile), [this, tile] { Select(tile); });
    Set(BUTTON, {.event_mdown = [this] { RotateTile(); },
                 .event_menter = [] { HoverButton(true); },
                 .event_mleave = [] { HoverButton(false); }});
  }

  void ShowState() override {
    selected_.Clear();
    for (int tile = 0; tile < TILES; ++tile) {
      StopAnimation(Tile(tile), Key::ang);
      Set(Tile(tile), {.pos_z = 0, .ang = Quarters(tile) * QUARTER});
    }
  }

  // The chosen tile lies over its neighbours, whose corners it crosses as it turns.
  void Select(int tile) {
    if (selected_) Set(Tile(*selected_), {.pos_z = 0});
    selected_.Toggle(tile, Tile(tile));
    if (selected_) Set(Tile(tile), {.pos_z = 1});
    PlayAudio("sfx", "clk_chip1");
  }

  Act RotateTile() {
    if (!selected_) co_return;
    int tile = *selected_;
    double start = Quarters(tile) * QUARTER, left = std::remainder(Get(Tile(tile)).ang - start, 4 * QUARTER);
    PlayAudio("sfx", "chip_turn");
    Animate(Tile(tile), Key::ang, {{0, start + left}, {0.3, start + QUARTER, EASE_SLOW_END}});
    Value state = Saved("state");
    state.ItemsToChange()[tile] = (Quarters(tile) + 1) % 4;
    if (state != Value::List(TILES, 0)) co_return Save("state", state);
    Locked input;
    co_await Wait(0.3);
    co_await Win();
  }

  Act Solve() override {
    for (int tile = 0; tile < TILES; ++tile)
      Animate(Tile(tile), Key::ang, {{0, Quarters(tile) * QUARTER}, {0.4, 0, EASE_SLOW_END}});
    co_await Wait(0.4);
    co_await Win();
  }

  Act Finale() override {
    selected_.Clear();
    Animate(BOARD, Key::pos_xy, {{0, 0}, {0.4, {90, 200}, EASE_BOTH}});
    co_await Moved(BOARD, Key::scale_xy, At{0, 1}, At{0.4, 0});
    PlayAudio("sfx", "open_casket");
    co_await Clip("anm_tallrack_casket", "anm_open_casket");
    PlayAudio("sfx", "win_mmg");
  }

  Selection selected_{"spr_tallrack_mmg_tile_light"};  // from 0, row by row
};
}  // namespace

std::shared_ptr<Puzzle> TallRackPuzzle() { return std::make_shared<TurnedTiles>(); }
