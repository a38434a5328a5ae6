// The puzzle in zz_drape.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> DrapePuzzle();
