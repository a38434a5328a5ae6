// The half-moon window: a mark wanders over it by itself, and a press throws the hook to where the mark is.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"

class WindowPuzzle : public Puzzle {
 public:
  WindowPuzzle() : Puzzle("halfcirclewindow") {}
  void Reset() override;

 private:
  SavedFields Fields() const override { return {}; }
  void BindPieces() override;
  void ShowState() override {}  // every visit begins with the mark sliding in
  void Begin(bool first) override;
  void Halt() override;
  Act Finale() override;

  Act TryCatch();
};
