// The puzzle in zz_lighthouseentrance.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> StarPuzzle();
