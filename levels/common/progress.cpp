// Progress operations on the saved events.
#include "levels/common/progress.hpp"

#include <algorithm>

#include "levels/common/rewards/collections.hpp"
#include "platform/platform.hpp"
#include "platform/run/headless.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// Keeps two marks for each story event, `start` and `done`, in the saved progress table. Reading
// goes through this const view, so that a question about an event doesn't create its record;
// writing goes through EventRecord and is skipped in the menu. CheckZz combines the marks of a
// zone's events to decide when its gate can go.
const Value& SavedRecord(std::string_view event) { return std::as_const(ProgressTable())[event]; }

const Query event_query("event", [](std::string_view event) -> std::string {
  if (SavedRecord(event).Absent()) return "absent";
  // `done` is tested first, so an event with both marks reports `done`.
  return IsEventDone(event) ? "done" : IsEventStart(event) ? "started" : "open";
});
}  // namespace

void SetEventDone(std::string_view event) {
  if (!IsInMenu()) EventRecord(event)["done"] = 1;
}
bool IsEventDone(std::string_view event) { return SavedRecord(event)["done"].Bool(); }
// True for an empty list.
bool AllDone(const std::vector<std::string>& events) { return std::all_of(events.begin(), events.end(), IsEventDone); }
void LetHappen(std::string_view event) {
  // Marked before the handlers run, so a handler that asks AllDone already counts this event.
  SetEventDone(event);
  CallEventHandler(event);
}
void SetEventStart(std::string_view event) {
  if (!IsInMenu()) EventRecord(event)["start"] = 1;
}
bool IsEventStart(std::string_view event) { return SavedRecord(event)["start"].Bool(); }

void CheckZz(std::string_view room, std::string_view zone, int coin) {
  Room* module = FindRoom(room);
  if (!module) return;
  auto events = module->room_events.find(zone);
  // A zone without listed events is left alone; otherwise a single open event keeps the gate.
  if (events == module->room_events.end() || !AllDone(events->second)) return;
  // Zero means that the zone has no coin to wait for.
  if (coin && !IsGetCollect2(coin)) return;
  Delete("gzz_" + GetObjectName(room) + "_" + GetObjectName(zone));
  // A coin's event comes late, when another zone may be on top.
  auto open = GetListSubRoom();
  if (std::find(open.begin(), open.end(), zone) != open.end()) CloseSubRoom();
}
