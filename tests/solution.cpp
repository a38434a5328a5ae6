// Collects the solutions from all folders.
#include "tests/solution.hpp"

namespace {
Solutions& All() {
  static Solutions solutions;
  return solutions;
}
}  // namespace

Solution::Solution(const std::string& event, std::vector<Move> moves) { All()[event] = std::move(moves); }

const Solutions& PuzzleSolutions() { return All(); }

std::vector<Move> Presses(const std::string& prefix, const std::vector<std::string>& endings) {
  std::vector<Move> presses;
  for (auto& ending : endings) presses.push_back({prefix + ending});
  return presses;
}
