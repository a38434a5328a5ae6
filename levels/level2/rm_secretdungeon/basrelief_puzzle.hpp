// The puzzle in zz_basrelief.cpp.
#pragma once
#include <memory>

#include "levels/common/puzzle/puzzle.hpp"

std::shared_ptr<Puzzle> BasreliefPuzzle();
Act ShuffleBasrelief();  // once its last piece is in
