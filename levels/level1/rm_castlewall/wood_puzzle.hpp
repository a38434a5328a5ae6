// The wood stack: eight pieces on nine cells slide into one another by their open sides, until all lie in the middle.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"

class WoodPuzzle : public Puzzle {
 public:
  WoodPuzzle() : Puzzle("wood") {}

 private:
  SavedFields Fields() const override;
  bool FitsTogether() const override;
  void BindPieces() override;
  void ShowState() override;
  void Halt() override;
  Act Solve() override;
  Act Finale() override;

  Act Select(int lead);
  Act ShowArrows(int lead);
  Act Move(int side);

  int selected_ = 0;  // the largest piece of the stack that has the arrows
};
