// The back key goes outward, one layer at a press.
#include "levels/common/ways/back_key.hpp"

#include <algorithm>

#include "levels/common/ways/bonus_room.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
PerLevel<bool> switched_off;
}

void EnableAndroidBackButton(bool on) { *switched_off = !on; }

void AndroidBackPressed() {
  if (*switched_off) return;
  std::string room = GetCurrentRoom();
  auto profile = CurrentProfileStatus();
  bool nobody_plays = profile == ProfileStatus::none || (profile == ProfileStatus::error && room == "rm_menu");
  bool under_way = InputIsLocked() || !DraggedObject().empty();  // a zone that moves holds a lock too
  if (under_way && !WindowIsShown()) return;
  // What a bonus room has hidden stays as it is, and a window opened on the way there would be hidden too.
  bool in_bonus_room = !GetBonusRm().empty();
  if (in_bonus_room && room != GetBonusRm()) return;
  if ((!in_bonus_room && CloseTopOverlay()) || nobody_plays) return;  // a box with a single button goes even then
  if (IsInSubRoom() && !ZonesArePutAside()) return BBTHide(), CloseSubRoom();
  if (Room* module = FindRoom(room); !module || module->Back()) return;
  std::string prefix = GetObjectPrefix(room);
  auto& rooms = GetChapter().room_names;
  bool in_chapter = !IsInMenu() && std::find(rooms.begin(), rooms.end(), room) != rooms.end();
  if (prefix == "mg" || prefix == "ho" || in_chapter) Send("Event_ButtonMenu_Click");
}
