// Moves the story without playing it: events are done as a load does them, or taken back.
#include "shared/progress.hpp"

#include <algorithm>

#include "shared/chapter.hpp"
#include "shared/cheater/cheater.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/events.hpp"

namespace cheater {
namespace {
// Brings the chapter's list of events to a chosen place, forwards or backwards. ProgressExecute
// takes places counted from 1, lets CompleteEvents or RollBack change the records, and then runs
// the queued handlers. While it works, a per-level flag lets other code ask whether events come
// from here and not from play.
struct Execution {
  bool is_progress_executing_now = false, InsertFastExecuter = false;
};
PerLevel<Execution> execution;

// The scenes can't undo anything, so they are built again.
void RollBack(int first, int last) {
  auto events = GetProgressNames();
  // Clears from first down to last + 1, and last itself stays done: 7 and 4 take back 7, 6 and 5.
  for (int place = first; place > last; --place) {
    if (!IsEventDone(events[place - 1])) continue;
    Value& record = EventRecord(events[place - 1]);
    record["done"] = record["start"] = 0;
    record.Erase("state");
  }
  if (ProgressType() != "scr") LevelSwitch(GetChapter().level);
}

// Afterwards this event is the next to play.
void InsertFastExecuterFunc(const std::string& event) {
  auto events = GetProgressNames();
  auto found = std::ranges::find(events, event);
  // The index from 0 equals the place before the event. For an event at place 5, last is 4: from
  // place 2 this completes 2 to 4, from place 8 it takes back 8 to 5.
  if (found != events.end() && !AllDone(events)) ProgressExecute(ProgressFind(), int(found - events.begin()));
  execution->InsertFastExecuter = false;
}

const Operation operations[] = {
    Offer("Step", [](const Value&) { CheaterStep(); }),
    Offer("InsertFastExecuterFunc", [](const Value& event) { InsertFastExecuterFunc(event.At(0).Text()); }),
};
}  // namespace

std::vector<std::string> GetProgressNames() {
  std::vector<std::string> events;
  if (!IsInMenu())
    for (auto& row : GetChapter().progress) events.push_back(row.event);
  return events;
}

int ProgressFind() {
  auto events = GetProgressNames();
  // The place of the first event not done: with 3 of 10 done in order it is 4. With all done it
  // stays at 10, and for an empty list it is 0.
  return int(std::min(std::ranges::find_if_not(events, IsEventDone) - events.begin() + 1, std::ssize(events)));
}

void CompleteEvents(int first, int last) {
  int place = 0;
  for (auto& event : GetProgressNames()) {
    if (++place < first || place > last || IsEventDone(event)) continue;
    SetEventDone(event);
    AddSubscribersToQueue(event);
  }
}

void ProgressExecute(int first, int last) {
  if (IsInMenu()) return;
  execution->is_progress_executing_now = true;
  // When first is exactly last + 1 the range is empty and CompleteEvents changes nothing.
  first > last + 1 ? RollBack(first, last) : CompleteEvents(first, last);
  RunWaitingHandlers();
  execution->is_progress_executing_now = false;
}

void ProgressStep() { ProgressExecute(ProgressFind(), ProgressFind()); }
void ToggleInsertFastExecuter() { execution->InsertFastExecuter = !execution->InsertFastExecuter; }
}  // namespace cheater

bool is_progress_executing_now() { return cheater::execution->is_progress_executing_now; }
