// The casket's lid: a tile is chosen, and the button turns it by quarters, until the picture is whole.
#pragma once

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
  void Select(int tile);
  Act RotateTile();

  Selection selected_{"spr_tallrack_mmg_tile_light"};  // from 0, row by row
};
