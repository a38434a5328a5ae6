// The board in the satchel's lock: a pearl runs into a circle and comes out of the other one of the same colour.
#pragma once
#include <functional>
#include <set>

#include "levels/common/puzzle/puzzle.hpp"
#include "platform/time/act.hpp"

class BagDots : public Puzzle {
 public:
  explicit BagDots(std::function<Act()> opening) : Puzzle("bag_mg"), opening_(std::move(opening)) {}
  void Init() override;
  void Skip() override;

 private:
  Value FirstState() const override { return 1; }
  void ShowState() override;

  int Pearl() const { return State().Int(); }  // the circle on which it rests
  void Light();
  void LightsOff();
  Act Run(int to);
  Act Solve();

  std::set<int> lit_;
  std::function<Act()> opening_;  // of the satchel
};
