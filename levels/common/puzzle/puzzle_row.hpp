// The row for a puzzle in a zone or an item's close-up. Once `needs` are done it is up whenever its place is open, with
// its buttons, until it is won. The changes are those of its win.
#pragma once
#include "levels/common/puzzle/puzzle.hpp"
#include "levels/common/rooms/place.hpp"

struct PuzzleRow {
  std::shared_ptr<Puzzle> puzzle;
  std::vector<std::string> needs{};
  std::string hint{};  // what the hint points at inside the place
  States everywhere{}, room{}, outer{}, here{};
  void Bind(Place& place) const;
};
