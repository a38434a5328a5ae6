// Usage events, by the numbers under which the device knows them.
#include "shared/usage.hpp"

#include <set>
#include <tuple>

#include "platform/platform.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"

namespace {
// LogEvent has numbers of its own.
enum { PUZZLE_OPENED = 5, PUZZLE_SOLVED = 6, PUZZLE_SKIPPED = 7, SEARCH_OPENED = 12, SEARCH_LEFT = 13 };

PerLevel<bool> skip_mg;
PerLevel<std::set<std::tuple<std::string, std::string, bool>>> logged;

bool TakeSkipPress() { return std::exchange(*skip_mg, false); }

const Operation log_event("LogEvent", LogEvent);
}  // namespace

void ReportUsage(Usage what, std::string_view text) { SendUsageEvent(static_cast<int>(what), text); }
void ReportEnd(Usage what, std::string_view name, bool skipped) {
  SendUsageEvent(static_cast<int>(what), name, skipped ? "yes" : "no");
}

void NoteSkipPress() { *skip_mg = true; }
void ReportPuzzleWon(std::string_view puzzle) { ReportEnd(Usage::puzzle_won, puzzle, TakeSkipPress()); }

void LogEvent(std::string_view event, std::string_view status, bool won) {
  if (!logged->emplace(event, status, won).second) return;
  std::string name = GetObjectName(event), kind = GetObjectPrefix(GetCurrentRoom());
  bool opened = status == "open";
  if (kind == "ho") SendUsageEvent(opened ? SEARCH_OPENED : SEARCH_LEFT, "ho_" + name);
  if (kind != "mg" && kind != "rm") return;
  if (opened) SendUsageEvent(PUZZLE_OPENED, "mg_" + name);
  else if (won) SendUsageEvent(TakeSkipPress() ? PUZZLE_SKIPPED : PUZZLE_SOLVED, "mg_" + name);
}
