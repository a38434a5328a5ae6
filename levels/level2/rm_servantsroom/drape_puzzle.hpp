// The board behind the curtain: tiles slide into the one free cell, until the three key tiles stand on the marked ones.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"

class DrapePuzzle : public Puzzle {
 public:
  DrapePuzzle() : Puzzle("drape") {}

  struct Cell {
    int row, column;  // from 0
  };

 private:
  SavedFields Fields() const override;
  bool FitsTogether() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override;

  Cell Free() const;
  Act Slide(Cell tile);
};
