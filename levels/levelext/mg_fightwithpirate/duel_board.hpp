// The rules of Redbeard's game: how chips are dealt, which of them make a chain, and which chain he takes.
#pragma once
#include <array>
#include <vector>

namespace duel {
constexpr int ROWS = 6, COLUMNS = 7, CELLS = ROWS * COLUMNS, TYPES = 5, SHORTEST_CHAIN = 3;
using Board = std::array<int, CELLS>;  // row by row; types count from 1
using Chain = std::vector<int>;        // of cells; the last is its head

constexpr int RowOf(int cell) { return cell / COLUMNS; }
constexpr int ColumnOf(int cell) { return cell % COLUMNS; }

int RandomChip();
Board Deal();  // with a move, but no three in a row or column
bool HasMove(const Board& board);
bool CanLink(const Board& board, const Chain& chain, int cell);
Chain CaptainsChain(const Board& board);  // on a board that has a move
}  // namespace duel
