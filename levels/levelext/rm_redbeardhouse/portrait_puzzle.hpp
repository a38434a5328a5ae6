// The puzzle in zz_portrait.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> PortraitPuzzle();
