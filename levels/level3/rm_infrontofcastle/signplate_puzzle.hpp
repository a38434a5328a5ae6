// The puzzle in zz_signplate.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> SignPlatePuzzle();
