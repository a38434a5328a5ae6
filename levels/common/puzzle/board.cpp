// Binds a piece, lights what is solved, and moves the mark of a selection.
#include "levels/common/puzzle/board.hpp"

#include "levels/common/touch/cursors.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Gives puzzle boards their shared behaviour: pressing pieces, locked moves, lights and the
// selection mark. OwnMove wraps a move for use as a press, and each press starts UnderLock with a
// copy of it. That copy lives in the coroutine, so the move's captures last until it ends.
Act UnderLock(std::function<Act()> move) {
  Locked input;
  co_await move();
}
}  // namespace

void BindPiece(std::string_view piece, Callback press, std::string_view glow) {
  CursorOver(piece, CURSOR_HAND, glow);
  Set(piece, {.event_mdown = std::move(press)});
}

Callback OwnMove(std::function<Act()> move) {
  return [move = std::move(move)] { UnderLock(move); };
}

void LightHomes(const std::map<std::string, bool>& lights) {
  bool kindled = false;
  for (auto& [light, home] : lights) {
    // Read before FadeTo starts to change the light; only one that was fully dark counts as new.
    kindled |= home && Get(light).alp == 0;
    FadeTo(light, home);
  }
  if (kindled) PlayAudio("sfx", "light5");
}

// Fades in over 0.4, then holds until 1.5.
Until StandsLit(std::string_view light) { return Moved(light, Key::alp, At{0, 0}, At{0.4, 1}, At{1.5, 1}); }

void Selection::Toggle(int piece, std::string_view picture) {
  // Pressing the selected piece again clears the selection; another piece takes the mark over.
  if (piece_ == piece) return Clear();
  piece_ = piece;
  Attach(mark_, picture);
  Set(mark_, {.alp = 1});
}

void Selection::Clear() {
  piece_.reset();
  Set(mark_, {.alp = 0});
  Detach(mark_);
}
