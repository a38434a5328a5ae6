// The lid of the hiding place in the stores: twelve pieces of one picture, which change places two at a time.
#include "levels/level2/rm_castleyard/stores_puzzle.hpp"

#include <algorithm>
#include <vector>

#include "levels/common/rooms/drop.hpp"
#include "levels/common/touch/cursors.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Keeps the picture as one saved list, in which entry n - 1 holds the slot of piece n, and places
// the sprites from it. BindPieces has to run first, since it fills slots_, where the others look
// up positions. A drop exchanges two entries, ShowState moves the sprites to match, and a list in
// rising order leads to Win.
constexpr int PIECES = 12, IN_HAND = 55;
const std::string TARGET = "obj_stores_mmg_appply";
std::string Piece(int number) { return "spr_stores_mmg_detail" + std::to_string(number); }

class CutPicture : public Puzzle {
 public:
  CutPicture() : Puzzle("stores") {}

 private:
  SavedFields Fields() const override {
    // Piece 1 starts in slot 3, piece 2 in slot 1, piece 5 in slot 12. Each number from 1 to 12
    // must occur once, or two pieces would share a slot.
    return {Arrangement("state", Value::List{3, 1, 2, 5, 12, 11, 4, 7, 8, 6, 9, 10})};
  }

  void BindPieces() override {
    for (int piece = 1; piece <= PIECES; ++piece) {
      // Read before ShowState moves the sprites: slot n is where piece n stands at this moment.
      slots_.push_back(PositionOf(Piece(piece)));
      Copy(TARGET, std::to_string(piece), TARGET + "_all");
      SetPosition(TARGET + std::to_string(piece), slots_.back());
      auto take_up = [piece] {
        Set(Piece(piece), {.pos_z = IN_HAND});
        PlayAudio("sfx", "get_chip");
      };
      // The drop handler holds a bare this, so the puzzle must live as long as the handler can be
      // called.
      Set(Piece(piece),
          {.input = true, .drag = true, .event_startdrag = take_up, .event_dragdrop = [this, piece] { Drop(piece); }});
      CursorOver(Piece(piece), CURSOR_GET);
    }
  }

  int SlotOf(int piece) const { return Saved("state").At(piece - 1).Int(); }

  // As no slot occurs twice, rising order can only be 1 to 12.
  bool IsSolved() const { return std::ranges::is_sorted(NumbersIn(Saved("state"))); }

  void ShowState() override {
    for (int piece = 1; piece <= PIECES; ++piece) {
      Point at = slots_.at(SlotOf(piece) - 1);
      Set(Piece(piece), {.pos_x = at.x, .pos_y = at.y, .pos_z = piece});
    }
  }

  // Who quit during the finale has one move left to make.
  void Begin(bool) override {
    if (!IsSolved()) return;
    Save("state", 0, 2);
    Save("state", 1, 1);
    ShowState();
  }

  void Drop(int piece) {
    PlayAudio("sfx", "put_chip");
    for (int other = 1; other <= PIECES; ++other) {
      int slot = SlotOf(other);
      // Its own slot is passed over, so a piece dropped there or beside the board exchanges
      // nothing and ShowState puts it back.
      if (other == piece || !ApplyObj(Piece(piece), TARGET + std::to_string(slot), Where::in_zone)) continue;
      // The other piece gets the old slot before that entry is overwritten. With piece 1 from slot
      // 3 dropped on piece 2 in slot 1, piece 2 gets 3 and then piece 1 gets 1.
      Save("state", other - 1, SlotOf(piece));
      Save("state", piece - 1, slot);
      for (auto sound : {"get_chip", "put_chip"}) PlayAudio("sfx", sound);
      break;
    }
    ShowState();
    if (IsSolved()) Win();
  }

  Act Solve() override {
    for (int piece = 1; piece <= PIECES; ++piece) Animate(Piece(piece), Key::pos_xy, {{0.4, slots_.at(piece - 1)}});
    // As long as the glide, so that the win begins with the pieces in place.
    co_await Wait(0.4);
    co_await Win();
  }

  Act Finale() override {
    co_await StandsLit("spr_stores_mmg_light");
    co_await Moved("obj_stores_mmg", Key::scale_xy, At{0, 1}, At{0.4, 0});
    PlayAudio("sfx", "hide_open");
    co_await Clip("anm_stores_mmg_open", "mmg_open");
    PlayAudio("sfx", "win_mmg");
  }

  std::vector<Point> slots_;  // where the pieces stand in the scene file
};
}  // namespace

std::shared_ptr<Puzzle> StoresPuzzle() { return std::make_shared<CutPicture>(); }
