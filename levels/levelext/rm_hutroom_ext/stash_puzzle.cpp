// The tiles over the pirates' stash: each one that is turned shows the shadow of what is carved on the next.
#include "levels/levelext/rm_hutroom_ext/stash_puzzle.hpp"

#include <string>

#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int TILES = 17, PAST_THE_END = 300;
const std::string TURN = "anm_tile_turn", GOING = "animtag_tile_1", COMING = "animtag_tile_2";

std::string Tile(int tile) { return "anm_stash_tile_" + std::to_string(tile); }
std::string Front(int tile) { return "spr_stash_tile_" + std::to_string(tile) + "_front"; }
std::string Back(int tile) { return "spr_stash_tile_" + std::to_string(tile) + "_back"; }

// A used tile turns the other way round: from its back to its front, which is empty by then.
void SetUsed(int tile, bool used) {
  Set(Front(tile), {.anim_tag = used ? COMING : GOING});
  Set(Back(tile), {.anim_tag = used ? GOING : COMING});
  Set(Front(tile) + "_empty", {.alp = used ? 1 : 0});
}

Act Flash(int tile) {
  PlayAudio("sfx", "clk_chip_wrong");
  Animate(Front(tile), Key::color_rgb, {{0, 1}, {0.3, Values(1, 0.2, 0.2)}, {0.6, 1}});
  co_await Moved(Front(tile) + "_add", Key::alp, At{0, 0}, At{0.3, 1}, At{0.6, 0});
}

class ShadowTiles : public Puzzle {
 public:
  ShadowTiles() : Puzzle("stash") {}

 private:
  SavedFields Fields() const override { return {{"tile", 1, Whole(1, TILES - 1)}}; }

  int Current() const { return Saved("tile").Int(); }  // the tile that shows a shadow; those before it are used

  void BindPieces() override {
    for (int i = 1; i <= TILES; ++i) {
      BindPiece(Front(i), [this, i] { i == Current() + 1 ? Turn(i) : Flash(i); });
    }
  }

  void ShowState() override {
    for (int i = 1; i <= TILES; ++i) {
      SetUsed(i, i < Current());
      Set(Tile(i), {.frame = i <= Current() ? PAST_THE_END : 0});
      Set(Front(i), {.input = i > Current()});
      FadeTo(Back(i) + "_add", i == Current());
    }
  }

  Act Turn(int tile) {
    Locked input;
    PlayAudio("sfx", "clk_chip_turn");
    SetUsed(tile - 1, true);
    PlayClip(Tile(tile), TURN);
    co_await Clip(Tile(tile - 1), TURN);
    if (tile == TILES) co_return co_await Win();
    Save("tile", tile);
    ShowState();
  }

  Act Solve() override {
    for (int i = Current(); i <= TILES; ++i) {
      SetUsed(i, true);
      PlayClip(Tile(i), TURN);
    }
    co_await Wait(0.5);
    co_await Win();
  }

  Act Finale() override {
    Set("obj_stash_state", {.visible = false, .input = false});
    Set("anm_stash_open", {.visible = true});
    PlayAudio("sfx", "hide_open3");
    co_await Clip("anm_stash_open", "anm_open_stash");
    PlayAudio("sfx", "win_mmg");
  }
};
}  // namespace

std::shared_ptr<Puzzle> StashPuzzle() { return std::make_shared<ShadowTiles>(); }
