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

// The close-up, zone or room in which a drop lands.
std::string PlaceOnTop() {
  if (std::string close_up = GetCurrentInv(); !close_up.empty()) return close_up;
  return IsInSubRoom() ? GetCurrentSubRoom() : GetCurrentRoom();
}
std::string PlaceOf(const HintRow& hint) {
  if (!hint.subzz.empty()) return hint.subzz;
  return hint.zz.empty() ? hint.room : hint.zz;
}

// Where a drop lands that is meant for this task: on its place, or on the next gate on the way there.
std::string TargetFor(const HintRow& hint) {
  std::string top = PlaceOnTop();
  if (top == PlaceOf(hint)) return hint.use_place;
  if (top == hint.zz) return hint.subzz_gate;
  return top == hint.room ? hint.zz_gate : "";
}

bool WaitsForAnItem(const std::string& object) {
  return std::ranges::any_of(HintRows(), [&](auto& row) {
    return row.second.use_place == object && !row.second.inv_obj.empty() && !IsEventDone(row.first);
  });
}

// What must be done in the same place before this can happen; "" when nothing, or only elsewhere.
std::string NeededHere(const std::string& event) {
  auto* row = FindProgressRow(event);
  if (!row) return "";
  auto is_needed = [&](auto& need) {
    auto found = HintRows().find(need);
    return found != HintRows().end() && found->second.type != HintRow::get && !IsEventDone(need) &&
           PlaceOf(found->second) == PlaceOf(HintRows().at(event));
  };
  auto need = std::ranges::find_if(row->needs, is_needed);
  return need == row->needs.end() ? "" : *need;
}

// A sensible idea at the wrong moment is told what is missing: by the place that it hits, or by what lies in the way,
// as to a press; else by the line that was written for it, bbt_<place>_use_<item>_early while the place isn't ready and
// _wrong while the item isn't.
bool IsAnswered(const std::string& item, const std::string& reached) {
  for (auto& [event, hint] : HintRows()) {
    std::string target = TargetFor(hint), first = hint.use_place;
    if (target.empty() || IsEventDone(event) || !IsMeantFor(item, hint)) continue;
    bool is_gate = target != hint.use_place, hits_target = reached == target;
    if ((is_gate ? hits_target : !hits_target && WaitsForAnItem(reached)) && Press(reached)) return true;

    bool lands_here = ApplyObj(item, target);
    for (std::string step = event; !hits_target && !(step = NeededHere(step)).empty();) {
      const HintRow& needed = HintRows().at(step);
      lands_here = lands_here || ApplyObj(item, needed.use_place);
      first = needed.inv_obj.empty() ? "" : needed.use_place;
    }
    if (!lands_here) continue;
    std::string line = "bbt" + hint.use_place.substr(3) + (TakesInput(hint.use_place) ? "_wrong" : "_early");
    bool is_written = String(line) != line;
    if (!(is_written && first == hint.use_place) && TakesInput(first) && Press(first)) return true;
    if (is_written) return WrongApply(line), true;
  }
  return false;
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
  if (!IsAnswered(DraggedObject(), reached)) WrongApply();
});
}  // namespace

bool ApplyObj(std::string_view item, std::string_view target, Where where, std::string_view holder) {
  if (ZoneIsMoving() || !NoteIsClose()) return false;
  if (where == Where::in_zone && !IsInSubRoom()) return false;
  if (where == Where::in_room && (IsInSubRoom() || !GetCurrentInv().empty())) return false;
  return DropTest(item, target, holder);
}
