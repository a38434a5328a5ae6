// The board in the satchel's lock: a pearl runs into a circle and comes out of the other one of the same colour.
#pragma once
#include <functional>
#include <set>

#include "levels/common/puzzle/puzzle.hpp"
#include "platform/time/act.hpp"

class BagDots : public Puzzle {
 public:
  explicit BagDots(std::function<void()> solved) : Puzzle("bag_mg"), solved_(std::move(solved)) {}
  void Init();
  void Skip() override;
  void Finish() { Win(); }  // the satchel has opened

 private:
  Value FirstState() const override { return 1; }
  void ShowState() override;

  int Pearl() const { return State().Int(); }  // the circle on which it rests
  void Light();
  void LightsOff();
  Act Run(int to);

  std::set<int> lit_;
  std::function<void()> solved_;
};
