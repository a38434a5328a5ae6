// What the puzzle help asks of a puzzle of several parts, whose name begins mg_superpuzzle.
#pragma once

class PuzzleOfParts {
 public:
  virtual int GetCurrentPuzzlepart() = 0;
  virtual void SkipPuzzle(int part) = 0;

 protected:
  ~PuzzleOfParts() = default;
};
