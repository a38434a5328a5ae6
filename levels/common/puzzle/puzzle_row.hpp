// The row for a puzzle in a zone or an item's close-up. Once `needs` are done it is up whenever its place is open, with
// its buttons, until it is won. The changes and `then` are those of its win (rooms/place.hpp).
#pragma once
#include "levels/common/puzzle/puzzle.hpp"
#include "levels/common/rooms/place.hpp"

struct PuzzleRow {
  std::shared_ptr<Puzzle> puzzle;
  std::vector<std::string> needs{};
  bool lies_ready = true;  // else its pieces stand as in the scene file until it is up: whole, to be shuffled in view
  Show before{};           // what is seen once, before it and its buttons are up
  std::string hint{};      // what the hint points at inside the place
  States everywhere{}, room{}, outer{}, here{};
  Callback then{};
  bool uses_up = true;
  void Bind(Place& place) const;
};

// For the `only_if` of what the board covers: it isn't up yet, or it is won.
std::function<bool()> BoardIsAway(std::string puzzle, std::vector<std::string> needs);
