// The board in the satchel's lock: a pearl runs into a circle and comes out of the other one of the same colour.
#pragma once
#include <functional>
#include <set>

#include "levels/common/puzzle/puzzle.hpp"

class BagDots : public Puzzle {
 public:
  explicit BagDots(std::function<Act()> opening) : Puzzle("bag_mg"), opening_(std::move(opening)) {}

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override { return opening_(); }

  int Pearl() const { return Saved("state").Int(); }  // the circle on which it rests
  void Light();
  void LightsOff();
  Act Run(int to);

  std::set<int> lit_;
  std::function<Act()> opening_;  // of the satchel
};
