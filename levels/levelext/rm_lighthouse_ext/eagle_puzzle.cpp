// The lock in the eagle's breast: four pieces slide through the one free cell, until each lies on its own corner.
#include "levels/levelext/rm_lighthouse_ext/eagle_puzzle.hpp"

#include <algorithm>
#include <string>

#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// A sliding puzzle on five cells: four corners and a middle. A layout lists the piece on each
// cell, with 0 for the free one, and is saved as "items". A press goes to Slide, which moves the
// piece into the free cell, lights the pieces that are home, and then either saves or wins.
constexpr int CELLS = 5, PIECES = 4, FREE = 0;
using Layout = std::vector<int>;  // the piece on each cell
// In START piece 2 lies on cell 0 and the middle, cell 2, is free. SOLVED leaves the middle free
// too.
const Layout START = {2, 4, 0, 1, 3}, SOLVED = {3, 1, 0, 2, 4};
constexpr Point SPOTS[CELLS] = {{-87, -90}, {87, -90}, {0, 0}, {-87, 90}, {87, 90}};

std::string Piece(int piece) { return "obj_eagle_mmg_item_" + std::to_string(piece); }
std::string Glow(int piece) { return "spr_eagle_mmg_item_" + std::to_string(piece) + "_clone"; }
// The piece must be in the layout: for a missing one this gives 5, which is past the end of SPOTS.
int CellOf(const Layout& layout, int piece) {
  return static_cast<int>(std::ranges::find(layout, piece) - layout.begin());
}
// All are, but for the corners that face each other across the middle.
bool AreJoined(int one, int other) { return one + other != CELLS - 1; }

void Lay(const Layout& layout) {
  for (int piece = 1; piece <= PIECES; ++piece) SetPosition(Piece(piece), SPOTS[CellOf(layout, piece)]);
}

void Light(const Layout& layout) {
  std::map<std::string, bool> lights;
  for (int piece = 1; piece <= PIECES; ++piece) lights[Glow(piece)] = CellOf(layout, piece) == CellOf(SOLVED, piece);
  LightHomes(lights);
}

class FourPieces : public Puzzle {
 public:
  FourPieces() : Puzzle("eagle") {}

 private:
  SavedFields Fields() const override { return {Arrangement("items", AsList(START))}; }

  void BindPieces() override {
    for (int piece = 1; piece <= PIECES; ++piece) BindPiece(Piece(piece), [this, piece] { Slide(piece); });
  }

  void ShowState() override {
    Lay(NumbersIn(Saved("items")));
    Light(NumbersIn(Saved("items")));
  }

  Act Slide(int piece) {
    Layout layout = NumbersIn(Saved("items"));
    int from = CellOf(layout, piece), to = CellOf(layout, FREE);
    if (!AreJoined(from, to)) co_return;
    Locked input;
    PlayAudio("sfx", "chip_replace2");
    co_await Moved(Piece(piece), Key::pos_xy, At{0, SPOTS[from], EASE_BOTH}, At{0.5, SPOTS[to], EASE_BOTH});
    // From START, piece 2 goes from cell 0 to 2 and the layout becomes {0, 4, 2, 1, 3}. Piece 3 on
    // cell 4 can't follow, as 4 + 0 makes 4.
    std::swap(layout[from], layout[to]);
    Light(layout);
    if (layout != SOLVED) co_return Save("items", AsList(layout));
    co_await Win();
  }

  Act Solve() override {
    Animate("obj_eagle_mmg_items", Key::alp, {{0, 1, EASE_BOTH}, {0.3, 0, EASE_BOTH}, {0.6, 1, EASE_BOTH}});
    co_await Wait(0.3);
    // Laid at 0.3, when the fade has reached 0, so the jump isn't seen. They are back by 0.6 and
    // stay in view until 1.2.
    Lay(SOLVED);
    co_await Wait(0.9);
    co_await Win();
  }

  Act Finale() override {
    co_await Moved("obj_eagle_mmg", Key::scale_xy, At{0, 1, EASE_BOTH}, At{0.6, 0, EASE_BOTH});
    PlayAudio("sfx", "hide_open7");
    co_await Clip("anm_eagle_mmg", "anm_mmg_open");
  }
};
}  // namespace

std::shared_ptr<Puzzle> EaglePuzzle() { return std::make_shared<FourPieces>(); }
