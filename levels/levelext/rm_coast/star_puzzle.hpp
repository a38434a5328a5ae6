// The lock of the lighthouse door: the figure that the telescope shows is drawn from star to star, in its order.
#pragma once
#include <vector>

#include "levels/common/puzzle/puzzle.hpp"

class StarPuzzle : public Puzzle {
 public:
  StarPuzzle() : Puzzle("lighthouseentrance") {}
  void Reset() override { Fail(); }

 private:
  SavedFields Fields() const override { return {}; }  // a stroke is short, and a load begins it anew
  void BindPieces() override;
  void ShowState() override;
  Act Solve() override;
  Act Finale() override;

  void Press(int star);
  bool IsJoined(int from, int to) const;
  void Extend(int star);
  Act Fail();

  std::vector<int> path_;
};
