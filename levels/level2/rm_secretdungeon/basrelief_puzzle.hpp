// The Relief: twelve tiles in four rows. An arrow shifts its row to the right or its column up, round and round.
#pragma once
#include <string>
#include <vector>

#include "levels/common/puzzle/puzzle.hpp"

class BasreliefPuzzle : public Puzzle {
 public:
  BasreliefPuzzle() : Puzzle("basrelief") {}

 private:
  SavedFields Fields() const override;
  void BindPieces() override;
  void ShowState() override;
  void Begin(bool first) override;
  Act Solve() override;
  Act Finale() override;

  std::vector<int> Board() const { return NumbersIn(Saved("state")); }  // row by row, from the top
  void Light(int button, bool on);
  Act Shuffle();
  Act Turn(int button);
};
