// What the boards of puzzles are made of: pieces that answer the pointer, and the mark on the one that is selected.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "levels/common/rooms/states.hpp"
#include "platform/time/act.hpp"

// Over it the pointer is a hand, and its glow fades in.
void BindPiece(std::string_view piece, Callback press, std::string_view glow = "");

// A move that locks from its first moment to its last, so that no board forgets to. Boards whose moves don't hinder
// each other do without.
Callback OwnMove(std::function<Act()> move);

// After the press on a piece the hand may keep the button down and lead it on. Whenever no move is under way, it makes
// the one that brings it nearer to the hand, and it still gets to where that lets go. `hand` is an object beside the
// pieces, in the same coordinates.
struct Way {
  Point to;
  Callback go;
};
struct Lead {
  std::function<Point()> place;  // of the piece
  std::function<std::vector<Way>()> ways;
  std::function<void(bool led)> let_go{};
};
Act LeadByHand(std::string hand, Lead lead);

// Two pieces that change places by a press on each do so by hand, too: one goes with the pointer, and is dropped on the
// other. Their presses are bound before. Whatever is selected is let go, and `exchange` answers whether they can.
// Where only neighbours can, `pass` lets the held one go on: it makes the exchange that the hand leads over, and
// answers where the held piece belongs from now on.
void DropOnEachOther(const std::vector<std::string>& pieces, Callback let_go,
                     std::function<bool(int piece, int other)> exchange,
                     std::function<std::optional<Point>(int piece, int other)> pass = {});

// What can't go there shakes its head and is red for a moment. It may do so on its way elsewhere. What is in its way,
// or doesn't go with it, flashes only.
void Wobble(std::string_view piece);
void FlashRed(std::string_view piece);

// What stands where it belongs keeps a quiet light: by the light's picture, whether it does. A new one is heard.
void LightHomes(const std::map<std::string, bool>& lights);
Until LastLight();  // it comes on before the solved board goes

// What is solved is looked at for a moment, in its light, before it goes.
Until StandsLit(std::string_view light);

// One piece or none. The mark hangs in the selected one's picture.
class Selection {
 public:
  explicit Selection(std::string mark) : mark_(std::move(mark)) {}
  void Toggle(int piece, std::string_view picture);  // a second press lets it go
  void Clear();

  explicit operator bool() const { return piece_.has_value(); }
  int operator*() const { return *piece_; }
  bool IsOtherThan(int piece) const { return piece_ && piece_ != piece; }  // this press is the second of a move

 private:
  std::string mark_;
  std::optional<int> piece_;
};
