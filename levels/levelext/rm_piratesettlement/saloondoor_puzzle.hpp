// The saloon's lock: six chips slide in three grooves, joined in the middle, until each stands at its number.
#pragma once
#include "levels/common/puzzle/puzzle.hpp"

class SaloonDoorPuzzle : public Puzzle {
 public:
  SaloonDoorPuzzle() : Puzzle("saloondoor") {}
  Act Unfold();  // the board grows out of the diagram, shows the goal, and is shuffled

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override;

  int ChipIn(int cell) const;  // 0 for none
  int CellOf(int chip) const;
  void Select(int chip);  // 0 for none
  Act Slide(int direction);

  int chip_ = 0;
};
