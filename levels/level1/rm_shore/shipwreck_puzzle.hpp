// The sealed box in the wreck: four quarters of a picture fly together, each turning on its way, and must arrive
// upright.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"
#include "platform/time/act.hpp"

class ShipwreckPuzzle : public Puzzle {
 public:
  ShipwreckPuzzle() : Puzzle("shipwreck") {}
  void Init() override;
  void Skip() override;

 private:
  Value FirstState() const override;
  void ShowState() override;
  void Begin() override;

  int Turns(int part) const;
  bool IsRight(int part) const;
  bool IsSolved() const;
  Act Turn(int part);
  Act Check();
  Act FlyBack();
  Act CloseSeal();
};
