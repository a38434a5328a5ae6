// Dealing, groups of chips, and Redbeard's way of thinking.
#include "levels/levelext/mg_fightwithpirate/duel_board.hpp"

#include <algorithm>
#include <cstdlib>

#include "platform/run/engine.hpp"

namespace duel {
namespace {
// In the order in which Redbeard looks at them.
std::vector<int> Neighbours(int cell) {
  constexpr int STEPS[][2] = {{1, 1}, {-1, 1}, {1, -1}, {-1, -1}, {0, 1}, {1, 0}, {0, -1}, {-1, 0}};
  std::vector<int> cells;
  for (auto& [down, right] : STEPS) {
    int row = RowOf(cell) + down, column = ColumnOf(cell) + right;
    if (row >= 0 && row < ROWS && column >= 0 && column < COLUMNS) cells.push_back(row * COLUMNS + column);
  }
  return cells;
}

bool LiesInChain(const Board& board, int cell) {
  std::vector<int> group{cell};
  for (size_t i = 0; i < group.size(); ++i)
    for (int next : Neighbours(group[i]))
      if (board[next] == board[cell] && !std::ranges::count(group, next)) group.push_back(next);
  return group.size() >= SHORTEST_CHAIN;
}

// Draws the middle chip of each straight three anew. Answers whether there was one.
bool BreakUpLines(Board& board) {
  bool found = false;
  for (int step : {1, COLUMNS})
    for (int cell = step; cell + step < CELLS; ++cell) {
      if (step == 1 && RowOf(cell - 1) != RowOf(cell + 1)) continue;
      if (board[cell - step] != board[cell] || board[cell + step] != board[cell]) continue;
      board[cell] = RandomChip();
      found = true;
    }
  return found;
}
}  // namespace

int RandomChip() {
  constexpr int SHARES[] = {27, 19, 18, 18, 18};  // of a hundred
  int type = 0;
  for (int left = Random(1, 100); left > 0;) left -= SHARES[type++];
  return type;
}

Board Deal() {
  Board board;
  do {
    std::ranges::generate(board, RandomChip);
    while (BreakUpLines(board)) continue;
  } while (!HasMove(board));
  return board;
}

bool HasMove(const Board& board) {
  for (int cell = 0; cell < CELLS; ++cell)
    if (LiesInChain(board, cell)) return true;
  return false;
}

bool CanLink(const Board& board, const Chain& chain, int cell) {
  if (chain.empty() || board[cell] != board[chain.back()] || std::ranges::count(chain, cell)) return false;
  return std::abs(RowOf(cell) - RowOf(chain.back())) <= 1 && std::abs(ColumnOf(cell) - ColumnOf(chain.back())) <= 1;
}

// He is tired: he begins low on the board, looks round twice, and doesn't search for the longest.
Chain CaptainsChain(const Board& board) {
  Chain chain;
  for (int cell = 0; cell < CELLS; ++cell) {
    bool is_new = chain.empty() || (RowOf(cell) != RowOf(chain[0]) && ColumnOf(cell) != ColumnOf(chain[0]));
    if (is_new && LiesInChain(board, cell)) chain = {cell};
  }
  auto look_round = [&] {
    for (int next : Neighbours(chain.back()))
      if (CanLink(board, chain, next)) chain.push_back(next);
  };
  look_round();
  look_round();
  if (chain.size() < SHORTEST_CHAIN) {
    std::ranges::reverse(chain);
    look_round();
  }
  return chain;
}
}  // namespace duel
