// The puzzle in zz_saloondoor.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> SaloonDoorPuzzle();
Act UnfoldSaloonLock();  // its board grows out of the diagram, shows the goal, and is shuffled
