// The tiles over the pirates' stash: each one that is turned points to the next.
#pragma once
#include "levels/common/puzzle/puzzle.hpp"

class StashPuzzle : public Puzzle {
 public:
  StashPuzzle() : Puzzle("stash") {}

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override;

  int Current() const;  // the tile that shows the way; those before it are used
  Act Turn(int tile);
};
