// The puzzle in zz_drape.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"
#include "platform/scene/scene.hpp"

constexpr Point BOARD_HOME = {-75, 26};  // the frame on the wall, out of which it grows and into which it goes
std::shared_ptr<Puzzle> DrapePuzzle();
