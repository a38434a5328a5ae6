// The puzzle in zz_stores.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> StoresPuzzle();
