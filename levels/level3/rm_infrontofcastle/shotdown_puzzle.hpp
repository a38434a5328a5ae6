// The ring in the captain's medallion: two chips change places, until all twelve stand at their signs.
#pragma once

#include "levels/common/puzzle/puzzle.hpp"

class ShotDownPuzzle : public Puzzle {
 public:
  ShotDownPuzzle() : Puzzle("shotdown") {}

 private:
  SavedFields Fields() const override;
  bool FitsTogether() const override;
  void BindPieces() override;
  void ShowState() override;
  void Reset() override;
  Act Solve() override;
  Act Finale() override;

  Act Press(int chip);
  Act TurnTo(Value places, double seconds);
  Act TurnBack();

  std::optional<int> selected_;  // chips and places count from 0
};
