// A puzzle comes and goes with its place.
#include "levels/common/puzzle/puzzle_row.hpp"

#include "levels/common/rooms/tasks.hpp"
#include "shared/progress.hpp"

void PuzzleRow::Bind(Place& place) const {
  std::string won = puzzle->EventName();
  puzzle->Init();
  place.Hint(won, HintRow::click).use_place = hint;
  place.Follow(won, ChangesOf(*this));
  place.Counts(won);
  place.OnButtons(
      won, [this] { puzzle->Skip(); }, [this] { puzzle->Reset(); });

  auto lay_out = [this, won] {
    if (!IsEventDone(won)) puzzle->Load();
  };
  auto show = [this, won, &place] {
    if (place.IsOpen() && AllDone(needs) && !IsEventDone(won)) puzzle->Show();
  };
  place.Add({Hooks{.PreOpen = lay_out, .Open = show, .PreClose = [this] { puzzle->Hide(); }}});
  for (auto& need : needs) place.Listen(need, show);
}
