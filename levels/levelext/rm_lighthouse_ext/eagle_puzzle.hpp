// The lock in the eagle's breast: four pieces slide through the one free cell, until each lies on its own corner.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"

class EaglePuzzle : public Puzzle {
 public:
  EaglePuzzle() : Puzzle("eagle") {}

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override;

  Act Slide(int piece);
};
