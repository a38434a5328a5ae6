// The lid of the hiding place in the stores: twelve pieces of one picture, which change places two at a time.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"
#include "platform/scene/scene.hpp"

class StoresPuzzle : public Puzzle {
 public:
  StoresPuzzle() : Puzzle("stores") {}

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  void Begin(bool first) override;
  Act Solve() override;
  Act Finale() override;

  int SlotOf(int piece) const;
  bool IsSolved() const;
  void Drop(int piece);

  std::vector<Point> slots_;  // where the pieces stand in the scene file
};
