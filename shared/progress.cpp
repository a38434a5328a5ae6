// The records of the story's events.
#include "shared/progress.hpp"

#include <algorithm>
#include <utility>

#include "platform/data/storage.hpp"
#include "platform/run/queries.hpp"
#include "platform/scene/missing.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/names.hpp"
#include "shared/usage.hpp"

namespace {
const Value& SavedRecord(std::string_view event) { return std::as_const(ProgressTable())[event]; }

const Query event_query("event", [](std::string_view event) -> std::string {
  if (SavedRecord(event).Absent()) return "absent";
  return IsEventDone(event) ? "done" : IsEventStart(event) ? "started" : "open";
});
}  // namespace

Value& ProgressTable() { return Root()["progress"][ProgressType()]; }
Value& ProgressCommon() { return ProgressTable()["common"]; }
Value& ProgressCommon(std::string_view progress_type) { return Root()["progress"][progress_type]["common"]; }
bool StoryIsKnown(std::string_view type) {
  return ProgressCommon(type)["gamestart"].Bool() || ProgressCommon(type)["gamewin"].Bool();
}
bool StoryIsOver(std::string_view type) {
  return ProgressCommon(type)["gamewin"].Bool() && !ProgressCommon(type)["gamestart"].Bool();
}

Value& EventRecord(std::string_view event) {
  Value& record = ProgressTable()[event];
  if (!record.IsRecord()) record = {{"done", 0}, {"start", 0}};
  return record;
}

void SetEventDone(std::string_view event) {
  if (IsInMenu() || IsEventDone(event)) return;
  EventRecord(event)["done"] = 1;
  if (event.starts_with("opn_")) ReportUsage(Usage::place_opened, GetObjectName(event));
  if (event.starts_with("get_")) ReportUsage(Usage::thing_taken, GetObjectName(event));
}
bool IsEventDone(std::string_view event) { return SavedRecord(event)["done"].Bool(); }
void SetEventStart(std::string_view event) {
  if (!IsInMenu()) EventRecord(event)["start"] = 1;
}
bool IsEventStart(std::string_view event) { return SavedRecord(event)["start"].Bool(); }

bool AllDone(const std::vector<std::string>& events) {
  return std::ranges::all_of(events, [](auto& event) {
    if (IsEventDone(event)) return true;
    if (!FindProgressRow(event)) NoteMissing("event", event);  // misspelt: it would never be done
    return false;
  });
}
void LetHappen(std::string_view event) {
  SetEventDone(event);
  CallEventHandler(event);
}

bool FirstTime(std::string_view event, std::string_view flag) {
  Value& seen = EventRecord(event)[flag];
  if (seen.Bool()) return false;
  seen = true;
  return true;
}
