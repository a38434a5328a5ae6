// What becomes of a dropped inventory item.
#include "levels/common/rooms/drop.hpp"

#include <algorithm>

#include "levels/common/help/hints.hpp"
#include "levels/common/help/texts.hpp"
#include "levels/common/rooms/notes.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
bool Press(const std::string& object) {
  Handler press = Get(object).event_mdown;
  press({object});
  return static_cast<bool>(press);
}

// Brought too early, an item finds its own place answering as to a press: it tells what it still wants. False where the
// item has no place, or that is silent.
bool PressItsPlace(const std::string& operation, const std::string& reached) {
  std::string item = "inv_" + GetObjectName(operation);
  bool is_its_place = !reached.empty() && std::ranges::any_of(HintRows(), [&](auto& row) {
    auto& [event, hint] = row;
    bool leads_there = reached == hint.zz_gate || reached == hint.subzz_gate || reached == hint.use_place;
    return hint.inv_obj == item && leads_there && !IsEventDone(event);
  });
  return is_its_place && Press(reached);
}

bool IsCloseButton(const std::string& object) {
  return object.starts_with(ZONE_CLOSE_BUTTON) || object == CLOSE_UP_CLOSE_BUTTON;
}

// The bar, with the lock and the task on it, and the buttons beside it.
bool IsLaidBackOn(const std::string& object) {
  return std::ranges::any_of(WidgetsThat(TAKES_BACK), [&](WidgetId widget) { return IsBelow(object, widget.name); });
}

// The chapter's item module is asked first, then the room on screen. Where neither has a use for it, the player hears
// so, unless he only wanted to close the place or to be rid of the item.
const Operation use("Use", [](const Operation::Arguments& operations) {
  PopupHide();  // its name
  for (auto& operation : operations)
    for (auto& name : {GetChapter().level + "_inv", GetCurrentRoom()})
      if (Room* module = FindRoom(name); module && module->Use(operation.TextView())) return;
  std::string reached = ReachedObject(PointerPosition());
  if (IsCloseButton(reached)) return void(Press(reached));
  if (IsLaidBackOn(reached)) return;
  if (std::ranges::none_of(operations, [&](auto& operation) { return PressItsPlace(operation.Text(), reached); }))
    WrongApply();
});
}  // namespace

bool ApplyObj(std::string_view item, std::string_view target, Where where, std::string_view holder) {
  if (ZoneIsMoving() || !NoteIsClose()) return false;
  if (where == Where::in_zone && !IsInSubRoom()) return false;
  if (where == Where::in_room && (IsInSubRoom() || !GetCurrentInv().empty())) return false;
  return DropTest(item, target, holder);
}
