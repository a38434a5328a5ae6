// Marks on the map: where something can be done now, and where a coin is still to be found.
#include "levels/common/help/hints.hpp"
#include "levels/common/help/map.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"

void MapSetTask() {
  std::map<std::string, bool> tasks, coins;
  bool shown = CustomSwitch("tasks");
  for (auto& row : GetChapter().progress) {
    if (row.room.empty()) continue;
    if (row.event.starts_with("get_collect2_obj_")) coins[row.room] |= !IsEventDone(row.event);
    else if (HintRows().contains(row.event)) tasks[row.room] |= shown && TaskIsReady(row.event);
  }
  for (auto& [room, open] : tasks) ActiveTaskRoom(GetObjectName(room), open);
  for (auto& [room, left] : coins) ActiveCollectRoom(GetObjectName(room), left);
}
