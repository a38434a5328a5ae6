// Chooses, among the tasks that can be done now, the one nearest to where the player stands.
#include "levels/common/help/hints.hpp"

#include <algorithm>

#include "platform/scene/module.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// Keeps the hint rows by event and picks the open task that is the shortest way off. FindNextTask
// goes through the chapter's progress rows, leaves out those that have no hint row or aren't
// ready, and compares the rest by Rank. IsMeantFor answers another question: whether an item leads
// to what a task wants.
PerLevel<std::map<std::string, HintRow, std::less<>>> rows;

enum Nearness { HERE, IN_OPEN_ZONE, IN_OPEN_ITEM, IN_ZONE_OF_ROOM, FROM_ROOM, ELSEWHERE };

Nearness Rank(const HintRow& row) {
  std::string room = GetCurrentRoom(), zone = GetCurrentSubRoom();
  if (zone.empty() && room == (row.zz.empty() ? row.room : row.zz)) return HERE;
  bool in_zone = GetObjectPrefix(row.zz) == "zz";
  if (in_zone && !zone.empty() && (zone == row.zz || zone == row.subzz)) return IN_OPEN_ZONE;
  if (!row.zz.empty() && row.zz == GetCurrentInvName()) return IN_OPEN_ITEM;
  if (room == row.room) return in_zone ? IN_ZONE_OF_ROOM : FROM_ROOM;
  return ELSEWHERE;
}
}  // namespace

std::map<std::string, HintRow, std::less<>>& HintRows() { return *rows; }

bool IsMeantFor(const std::string& item, const HintRow& task) {
  if (task.inv_obj.empty()) return false;
  if (item == task.inv_obj || std::ranges::count(task.look_alikes, item)) return true;
  auto made = rows->find("get_" + GetObjectName(task.inv_obj));
  bool in_close_up = made != rows->end() && made->second.room == IN_CLOSE_UP;
  return std::ranges::any_of(*rows, [&](auto& row) {
    // If wire becomes a hook and the task wants the hook, wire fits too, because it is the inv_obj
    // of that step. The call to itself follows longer chains in the same way.
    const HintRow& step = row.second;
    return (step.becomes == task.inv_obj || (in_close_up && step.zz == made->second.zz)) && IsMeantFor(item, step);
  });
}

bool TaskIsReady(std::string_view event) {
  const ProgressRow* row = FindProgressRow(event);
  return row && !IsEventDone(event) && AllDone(row->needs);
}

std::string FindNextTask() {
  std::string nearest;
  // One more than the worst rank, so a task elsewhere can still be chosen when nothing is nearer.
  // Equal ranks keep the earlier row, so the chapter's order decides.
  int least = ELSEWHERE + 1;
  for (auto& row : GetChapter().progress) {
    auto hint = rows->find(row.event);
    if (hint == rows->end() || !TaskIsReady(row.event)) continue;
    int rank = Rank(hint->second);
    if (rank >= least) continue;
    least = rank;
    nearest = row.event;
  }
  return nearest;
}
