// A search is won: it is marked, the prize is shown, and the press on it leads back.
#include "levels/common/search/search_end.hpp"

#include "levels/common/lock.hpp"
#include "levels/common/progress.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"

void DialogHo_Show(std::string search) {
  Lock(false);
  TaskPanelHide();
  if (search.empty()) search = GetCurrentRoom();
  std::string win = "win_" + GetObjectName(search);
  if (ProgressType() == "scr") {
    SetEventDone(win);
    return LevelSwitch("menu", "mysteryroom");
  }
  if (Room* room = FindRoom(search); room && room->PlayHoVideo()) return;
  DialogHoShow(search);
  SetEventDone(win);
  auto& exits = GetChapter().exitroom;
  if (auto exit = exits.find(search); exit != exits.end()) ProgressCommon()["currentroom"] = exit->second;
}

void DialogHo_Hide(std::string search) {
  if (search.empty()) search = GetCurrentRoom();
  CallEventHandler("win_" + GetObjectName(search), search);
  if (ProgressType() == "scr") return LevelSwitch("menu", "mysteryroom");
  auto& exits = GetChapter().exitroom;
  if (auto exit = exits.find("ho_" + GetObjectName(search)); exit != exits.end()) GotoRoom(exit->second);
}
