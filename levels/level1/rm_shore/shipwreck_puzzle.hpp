// The sealed box in the wreck: four quarters of a picture fly together, each turning on its way, and must arrive
// upright.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"

class ShipwreckPuzzle : public Puzzle {
 public:
  ShipwreckPuzzle() : Puzzle("shipwreck") {}

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  void Begin(bool first) override;
  Act Solve() override;
  Act Finale() override;

  int Turns(int part) const;
  bool IsRight(int part) const;
  bool IsSolved() const;
  Act Turn(int part);
  Act Check();
  Act FlyBack();
};
