// The life of a puzzle around its rules.
#include "levels/common/puzzle/puzzle.hpp"

#include "levels/common/puzzle/minigame.hpp"
#include "levels/common/rewards/achievements.hpp"
#include "shared/progress.hpp"

bool Puzzle::IsRunning() const { return IsEventStart(EventName()) && !IsEventDone(EventName()); }

void Puzzle::Show() {
  MiniGameShow(name_);
  Load();
  Begin();
}

void Puzzle::Hide() {
  if (IsRunning()) MiniGameHide(name_);
}

void Puzzle::Load() {
  if (State().Absent()) Save(FirstState());
  ShowState();
}

void Puzzle::Reset() {
  Save(FirstState());
  ShowState();
}

// The buttons go before the event is done: a solved puzzle has none to hide.
void Puzzle::Win() {
  PassingMgWin(name_);
  MiniGameHide(name_);
  LetHappen(EventName());
}

const Value& Puzzle::State() const { return EventRecord(EventName())["state"]; }
void Puzzle::Save(Value state) { EventRecord(EventName())["state"] = std::move(state); }
