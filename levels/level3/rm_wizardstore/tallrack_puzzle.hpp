// The casket's lid: a tile is chosen, and the button turns it by quarters, until the picture is whole.
#pragma once
#include <optional>

#include "levels/common/puzzle/puzzle.hpp"

class TallRackPuzzle : public Puzzle {
 public:
  TallRackPuzzle() : Puzzle("tallrack") {}

 private:
  SavedFields Fields() const override;
  bool FitsTogether() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override;

  int Quarters(int tile) const { return Saved("state").At(tile).Int(); }  // away from home
  void Select(std::optional<int> tile);
  Act RotateTile();

  std::optional<int> selected_;  // from 0, row by row
};
