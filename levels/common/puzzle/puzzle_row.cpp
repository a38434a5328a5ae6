// A puzzle comes and goes with its place.
#include "levels/common/puzzle/puzzle_row.hpp"

#include "levels/common/rooms/tasks.hpp"
#include "shared/progress.hpp"

namespace {
Act ComeUp(const PuzzleRow& row, const Place& place) {
  if (row.puzzle->IsWon()) co_return;
  if (row.before && !row.puzzle->IsRunning()) co_await row.before();
  if (place.IsOpen()) row.puzzle->MiniGameShow();
}
}  // namespace

void PuzzleRow::Bind(Place& place) const {
  puzzle->InitPuzzle(then);
  place.Hint(puzzle->Event(), HintRow::click).use_place = hint;
  place.Follow(puzzle->Event(), ChangesOf(*this));
  if (uses_up) place.Counts(puzzle->Event());

  auto lay_out = [this] {
    if (lies_ready || AllDone(needs)) puzzle->LayOut();
  };
  place.Add({Hooks{.PreOpen = lay_out, .PreClose = [this] { puzzle->MiniGameHide(); }}});
  place.WhenOpen(needs, [this, &place] { ComeUp(*this, place); });
}

std::function<bool()> BoardIsAway(std::string puzzle, std::vector<std::string> needs) {
  return [=] { return !AllDone(needs) || IsEventDone("win_" + puzzle); };
}
