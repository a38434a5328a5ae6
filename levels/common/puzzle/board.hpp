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

// What stands where it belongs keeps a quiet light: by the light's picture, whether it does. A new one is heard.
void LightHomes(const std::map<std::string, bool>& lights);

// What is solved is looked at for a moment, in its light, before it goes.
Until StandsLit(std::string_view light);

// One piece or none. The mark hangs in the selected one's picture. It isn't saved, so the tests know it by a part of
// its name (LivesByItself in tests/looks.hpp).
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
