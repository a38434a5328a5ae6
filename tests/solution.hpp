// How a puzzle is won by its own moves, from its first state. It stands beside the puzzle, in the test of its folder,
// and whoever plays the chapter finds it by its event:
//   const Solution eagle("win_eagle", Presses("obj_eagle_", {"2", "1"}));
#pragma once
#include <map>
#include <string>
#include <vector>

#include "shared/cheater/way.hpp"

using Solutions = std::map<std::string, std::vector<Move>>;

struct Solution {
  Solution(const std::string& event, std::vector<Move> moves);
};
const Solutions& PuzzleSolutions();

std::vector<Move> Presses(const std::string& prefix, const std::vector<std::string>& endings);
