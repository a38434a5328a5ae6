// The puzzle in bag.cpp.
#pragma once
#include <functional>
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> BagDots(std::function<Act()> opening);  // of the satchel
