// Keeps the record of a search and tells its list.
#include "levels/common/search/finds.hpp"

#include <algorithm>
#include <string>

#include "levels/common/rewards/achievements.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

namespace {
// Keeps finds and unmarked tasks in the record of the event win_<search>, which the other
// functions reach through Record. A find is first checked against the open tasks and the finds so
// far, then written, and after that the panel and the achievements are told. At the start of a
// scene the same record decides which objects are taken away.
std::string EventOf(std::string_view search) { return "win_" + std::string(search); }
Value& Record(std::string_view search) { return EventRecord(EventOf(search)); }

bool RecordFind(const std::string& search, std::string_view object, std::string_view task) {
  // Both refusals come before the first write, so a repeated find leaves the event and the record
  // as they were.
  if (!TaskIsOpen(task) || HoTaskIsFound(search, object)) return false;
  SetEventStart(EventOf(search));
  Record(search)["found"].Push({{"task", task}, {"object", object}});
  return true;
}
}  // namespace

void InitHo(std::string_view search) {
  SetEventStart(EventOf(search));
  // Both parts are replaced, so a second call drops the finds and the unmarked tasks of a search
  // under way.
  Record(search)["found"] = Value::List();
  Record(search)["unmark"] = Value::Record();
}

bool HoTaskFind(std::string_view object, std::string_view task, bool no_anim) {
  std::string search = GetObjectName(GetCurrentRoom());
  if (!RecordFind(search, object, task)) return false;
  TaskPanelTaskComplete(search, task, object, no_anim);
  PassingHoCheck(GetCurrentRoom());
  return true;
}

bool MiniHoTaskFind(std::string_view object, std::string_view task, std::string_view place, bool no_anim) {
  if (!RecordFind(GetObjectName(place), object, task)) return false;
  PassingHoCheck(place);
  TaskMiniPanelTaskComplete(place, task, object, no_anim);
  return true;
}

bool HoTaskIsFound(std::string_view search, std::string_view object) {
  auto& found = Record(search)["found"].Items();
  // The object alone decides; a find recorded under another task counts as well.
  return std::any_of(found.begin(), found.end(), [&](auto& find) { return find["object"].TextView() == object; });
}

void SetMarkedTask(std::string_view search, std::string_view task) { Record(search)["unmark"][task]["done"] = 0; }

void UnmarkTask(std::string_view search, std::string_view task) {
  Record(search)["unmark"][task]["done"] = 1;
  SetEventStart(EventOf(search));
  TaskPanelTaskUnmark(search, task);
}

bool IsUnmarkedTask(std::string_view search, std::string_view task) {
  return Record(search)["unmark"][task]["done"].Bool();
}

std::string ExitOf(std::string_view search) {
  auto& exits = GetChapter().exitroom;
  // The exits are kept under the scene's full name, so the prefix is put back: "darkgrotto" is
  // looked up as "ho_darkgrotto". Using find keeps an unknown search from adding an entry.
  auto exit = exits.find("ho_" + std::string(search));
  return exit == exits.end() ? "" : exit->second;
}

// A replayed scene keeps its objects: it is played again.
void ProcessHoStart(std::string_view search) {
  for (auto& find : Record(search)["found"].Items())
    ProgressType() == "scr" ? Detach(find["object"].TextView()) : Delete(find["object"].TextView());
}
