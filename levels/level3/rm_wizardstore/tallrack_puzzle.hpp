// The puzzle in zz_tallrack.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> TallRackPuzzle();
