// Redbeard's portrait: the eight pieces of his face go from the shelf back onto the glued canvas.
#include "levels/levelext/rm_redbeardhouse/portrait_puzzle.hpp"

#include <vector>

#include "levels/common/rooms/drop.hpp"
#include "levels/common/touch/cursors.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a puzzle of eight draggable pieces, with one saved flag for each. A piece has a picture on
// the shelf, a probe that tests where it is dropped, and a spot on the canvas that is shown once
// it is placed. A drop on the right spot hides the shelf piece, slides the spot's picture home and
// saves the flag or wins. A miss puts the piece back from the saved flags and glides it to its
// remembered place.
constexpr int PIECES = 8, IN_HAND = 5;
constexpr double SHELF_SIZE = 0.75, SETTLING = 0.15;
std::string Piece(int number) { return "spr_portrait_piece_" + std::to_string(number); }
std::string Probe(int number) { return "obj_portrait_piece_" + std::to_string(number); }
std::string Spot(int number) { return "spr_portrait_piece_used" + std::to_string(number); }
bool IsWhole(const Value& state) { return state == Value::List(PIECES, true); }

// Of what is seen of it there. Its picture is wider, for it has a shadow.
Point Middle(int number) { return MiddleOf(AreaOf(Spot(number))); }

void GetPiece(int piece) {
  // A piece that missed may still be gliding home; without this the glide would go on pulling it
  // from the hand.
  StopAnimation(Piece(piece), Key::pos_xy);
  Point middle = Middle(piece);
  // In the hand it wears the spot's larger picture, shifted so that the middle of its seen part
  // lies at the piece's position.
  Set(Piece(piece), {.pos_z = IN_HAND, .drawoff_x = -middle.x, .drawoff_y = -middle.y, .res = Get(Spot(piece)).res});
  // Starting at 0.75 makes the change of picture look like growth from the shelf's size.
  Animate(Piece(piece), Key::scale_xy, {{0, SHELF_SIZE}, {0.12, 1, EASE_SLOW_END}});
  SetCursor(CURSOR_DEFAULT);
  PlayAudio("sfx", "get");
}

// From where it was let go it slides the rest of the way.
void Settle(int piece) {
  Point at = PositionOnField(Piece(piece)), home = PositionOnField(Spot(piece)), middle = Middle(piece);
  // In the hand the picture was drawn back by its middle, so that is taken off too. With at.x 300,
  // home.x 250 and middle.x 20 the spot starts 30 to the right and slides to 0.
  Point aside{at.x - home.x - middle.x, at.y - home.y - middle.y};
  Set(Piece(piece), {.visible = false, .input = false});
  Set(Spot(piece), {.alp = 1});
  Animate(Spot(piece), Key::pos_xy, {{0, aside}, {SETTLING, 0, EASE_SLOW_END}}, {.relative = true});
  PlayAudio("sfx", "put_cloth");
}

struct OnShelf {
  Point at;
  std::string res;
};

class TornFace : public Puzzle {
 public:
  TornFace() : Puzzle("portrait") {}

 private:
  SavedFields Fields() const override { return {Flags("state", PIECES)}; }

  // A whole face would leave no move to win with.
  bool FitsTogether() const override { return !IsWhole(Saved("state")); }

  void BindPieces() override {
    for (int piece = 1; piece <= PIECES; ++piece) {
      const Properties& home = Get(Piece(piece));
      // Position and picture are copied before any drag changes them. ShowState() and DropPiece()
      // look them up by piece - 1, so this has to run first, in order.
      shelf_.push_back({{home.pos_x, home.pos_y}, home.res});
      Set(Piece(piece), {.drag = true,
                         .event_startdrag = [piece] { GetPiece(piece); },
                         .event_dragdrop = [this, piece] { DropPiece(piece); }});
      CursorOver(Piece(piece), CURSOR_GET);
    }
  }

  void ShowState() override {
    for (int piece = 1; piece <= PIECES; ++piece) {
      bool placed = Saved("state").At(piece - 1) == true;
      auto& [at, res] = shelf_.at(piece - 1);
      // Undoes all that GetPiece() changed: depth, shift and picture, as well as the place.
      Set(Piece(piece), {.pos_x = at.x,
                         .pos_y = at.y,
                         .pos_z = 0,
                         .visible = !placed,
                         .input = !placed,
                         .drawoff_x = 0,
                         .drawoff_y = 0,
                         .res = res});
      Set(Spot(piece), {.alp = placed ? 1.0 : 0.0});
    }
  }

  // Nothing sticks before the glue is spread, which starts the puzzle.
  void DropPiece(int piece) {
    if (!IsRunning() || !ApplyObj(Probe(piece), Spot(piece), Where::in_zone)) {
      // Read before ShowState(), which moves the piece back to the shelf.
      Point dropped = PositionOf(Piece(piece));
      ShowState();
      // The small shelf picture is back by now, so it starts at 1 / 0.75, about 1.33, to match the
      // size it had in the hand.
      Animate(Piece(piece), Key::scale_xy, {{0, 1 / SHELF_SIZE}, {0.2, 1, EASE_BOTH}});
      return Animate(Piece(piece), Key::pos_xy, {{0, dropped}, {0.2, shelf_.at(piece - 1).at, EASE_BOTH}});
    }
    Settle(piece);
    Value state = Saved("state");
    state.ItemsToChange()[piece - 1] = true;
    // The last flag is set only in this copy and not saved here, as FitsTogether() turns down a
    // whole face.
    if (IsWhole(state)) return void(Win());
    Save("state", state);
    ShowState();
  }

  Act Solve() override {
    for (int piece = 1; piece <= PIECES; ++piece) Animate(Spot(piece), Key::alp, {{0.5, 1}});
    co_await Moved("obj_portrait_pieces", Key::alp, At{0, 1}, At{0.6, 0, EASE_BOTH});
    co_await Win();
  }

  Act Finale() override {
    // Lets the last piece finish its slide of 0.15 seconds before the pieces are hidden.
    co_await Wait(SETTLING);
    Set({"obj_portrait_pieces", "obj_portrait_pieces_used", "spr_portrait_frame", "anm_portrait_brush"},
        {.visible = false});
    Set("anm_portrait_open", {.alp = 1});
    PlayAudio("sfx", "wood_slide_large");
    co_await Clip("anm_portrait_open", "open");
    PlayAudio("sfx", "win_mmg");
  }

  std::vector<OnShelf> shelf_;
};
}  // namespace

std::shared_ptr<Puzzle> PortraitPuzzle() { return std::make_shared<TornFace>(); }
