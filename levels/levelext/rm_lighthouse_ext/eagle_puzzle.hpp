// The puzzle in rm_lighthouse_ext.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> EaglePuzzle();
