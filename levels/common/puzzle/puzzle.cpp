// The life of a puzzle around its rules: its buttons, its stopwatch, its win.
#include "levels/common/puzzle/puzzle.hpp"

#include <algorithm>

#include "levels/common/rewards/achievements.hpp"
#include "levels/common/scenes/twin.hpp"
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"

namespace {
PerLevel<Puzzle*> current_mg;
}

Puzzle* CurrentPuzzle() { return *current_mg; }

void Puzzle::InitPuzzle(Callback won) {
  won_ = std::move(won);
  BindPieces();
}

// Between two visits the board stays as it is.
void Puzzle::LayOut() {
  if (IsWon() || std::exchange(laid_out_, true)) return;
  if (!CanGoOn()) SaveFirstState();
  ShowState();
}

void Puzzle::MiniGameShow() {
  if (IsWon() || CurrentPuzzle() == this) return;
  LayOut();
  bool first = !IsRunning();
  SetEventStart(Event());
  if (first) Record()["skiptimer"] = 1;
  *current_mg = this;
  PassingMgStart(ShortName());
  ButtonHintHide();
  ButtonInfoShow();
  ButtonResetShow(ResetCaption());
  ButtonSkipShow();
  ButtonSkipReload(std::clamp(Saved("skiptimer").Number(1), 0.0, 1.0));
  Begin(first);
}

void Puzzle::MiniGameHide() {
  if (CurrentPuzzle() != this) return;
  Halt();
  PutButtonsAway();
}

void Puzzle::PutButtonsAway() {
  PassingMgStop(ShortName());
  KeepSkipShare();
  ButtonInfoHide();
  ButtonResetHide();
  ButtonSkipHide();
  ButtonHintShow();
  *current_mg = nullptr;
}

void Puzzle::KeepSkipShare() { Record()["skiptimer"] = ButtonSkipGetTime(); }

std::string Puzzle::RulesText() const {
  std::string part = GetInfo();
  return "ifo_" + StoryName(ShortName()) + (part.empty() ? "" : "_" + part);
}

void Puzzle::Reset() {
  SaveResetState();
  ShowState();
}

Act Puzzle::Skip() {
  Locked input;
  co_await Solve();
}

Act Puzzle::Win() {
  Locked input;
  Halt();
  co_await Finale();
  if (IsWon()) co_return;
  PutButtonsAway();
  LetHappen(Event());
  IsTwin(ShortName()) ? CountTwinWin() : PassingMgWin(ShortName());
  if (won_) won_();
}
