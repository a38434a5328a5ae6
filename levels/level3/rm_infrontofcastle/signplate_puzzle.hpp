// The board behind the sign plate: in each of four rows, two of the four signs belong together.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"

class SignPlatePuzzle : public Puzzle {
 public:
  SignPlatePuzzle() : Puzzle("signplate") {}

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  Act Finale() override;

  int Stage() const { return Saved("stage").Int(); }
  int Pressed() const { return Saved("pressed").Int(); }  // rows and columns count from 1; 0 is none
  Act Press(int column);
  Act Join(int left, int right);
};
