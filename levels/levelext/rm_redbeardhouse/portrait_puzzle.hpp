// Redbeard's portrait: the eight pieces of his face go from the shelf back onto the glued canvas.
#pragma once
#include <vector>

#include "levels/common/puzzle/puzzle.hpp"

class PortraitPuzzle : public Puzzle {
 public:
  PortraitPuzzle() : Puzzle("portrait") {}

 private:
  struct OnShelf {
    Point at;
    std::string res;
  };
  SavedFields Fields() const override;
  bool FitsTogether() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override;

  void DropPiece(int piece);

  std::vector<OnShelf> shelf_;
};
