// A search is won: it is marked, the prize is shown, and the press on it leads back.
#include "levels/common/search/search_end.hpp"

#include "levels/common/search/finds.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

// Ends a search in two steps: showing the dialog marks it done, and pressing the dialog away runs
// the event's handler and leaves. An empty name means the current room in both. In the replay mode
// "scr" both lead to the menu instead of a room.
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
  // The exit is stored while the dialog is still up, so the saved room no longer points to the
  // finished search.
  if (auto exit = ExitOf(GetObjectName(search)); !exit.empty()) ProgressCommon()["currentroom"] = exit;
}

void DialogHo_Hide(std::string search) {
  if (search.empty()) search = GetCurrentRoom();
  // The handler runs before the scene is left, in replay and in the story alike.
  CallEventHandler("win_" + GetObjectName(search), search);
  if (ProgressType() == "scr") return LevelSwitch("menu", "mysteryroom");
  if (auto exit = ExitOf(GetObjectName(search)); !exit.empty()) GotoRoom(exit);
}
