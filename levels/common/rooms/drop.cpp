// What becomes of a dropped inventory item.
#include "levels/common/rooms/drop.hpp"

#include <algorithm>
#include <set>

#include "levels/common/help/hints.hpp"
#include "levels/common/help/texts.hpp"
#include "levels/common/rooms/notes.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
PerLevel<std::set<std::string>> answering;
PerLevel<std::set<std::string>> tried_together;
PerLevel<std::string> tried_in_vain;  // the last item whose own thought was heard

bool Press(const std::string& object) {
  Handler press = Get(object).event_mdown;
  press({object});
  return static_cast<bool>(press);
}

std::string PlaceOf(const HintRow& hint) {
  if (!hint.subzz.empty()) return hint.subzz;
  return hint.zz.empty() ? hint.room : hint.zz;
}

// What must be done in this place before this can happen; "" when nothing, or only elsewhere.
std::string NeededIn(const std::string& place, const std::string& event) {
  auto* row = FindProgressRow(event);
  if (!row) return "";
  auto need = std::ranges::find_if(row->needs, [&](auto& need) {
    auto found = HintRows().find(need);
    return found != HintRows().end() && found->second.type != HintRow::get && !IsEventDone(need) &&
           PlaceOf(found->second) == place;
  });
  return need == row->needs.end() ? "" : *need;
}
std::string NeededHere(const std::string& event) { return NeededIn(PlaceOf(HintRows().at(event)), event); }

bool SayIfWritten(const std::string& line) {
  if (!IsWritten(line)) return false;
  WrongApply(line);
  return true;
}

// Whatever is reached may have a line for one item alone, bbt_<its name>_use_<item>.
std::string LineFor(const std::string& item, const std::string& reached) {
  return "bbt_" + GetObjectName(reached) + "_use_" + GetObjectName(item);
}
// But where a place wants that item, the line of its name is for empty hands: it tells what I lack.
bool Wants(const std::string& place, const std::string& item) {
  return std::ranges::any_of(HintRows(), [&](auto& row) {
    return row.second.inv_obj == item && GetObjectName(PlaceOf(row.second)) == GetObjectName(place);
  });
}
bool HasALineFor(const std::string& item, const std::string& reached) {
  return !Wants(reached, item) && SayIfWritten(LineFor(item, reached));
}

// Written for it: bbt_<place>_use_<item>_early while the place isn't ready, _wrong while the item isn't, and _lacks
// where one pulls at what has that place and a press there is silent.
bool SayLine(const HintRow& task, std::string_view when) {
  return SayIfWritten("bbt" + task.use_place.substr(3) + std::string(when));
}
bool SayItsLine(const HintRow& task, const std::string& item) {
  return HasALineFor(item, task.use_place) || SayLine(task, TakesInput(task.use_place) ? "_wrong" : "_early");
}

Act TakeIn(std::string holder, std::string item);

// It goes into another item, which still lies here: that is taken first.
bool TakesWhatHoldsIt(const HintRow& task, const std::string& item, const std::string& reached) {
  auto holder = HintRows().find("get_" + GetObjectName(task.zz_gate));
  if (task.room != IN_CLOSE_UP || holder == HintRows().end() || holder->second.get_obj != reached || !Press(reached))
    return false;
  if (IsEventDone(holder->first)) TakeIn(task.zz_gate, item);
  return true;
}

// What leads on towards its place from where I look, "" for nothing.
std::string GateFromHere(const HintRow& task) {
  return PlaceOnTop() == task.zz ? task.subzz_gate : PlaceOnTop() == task.room ? task.zz_gate : "";
}

// On the way there the gate opens, unless something lies before it, or must be done first.
bool IsAnsweredFromAfar(const std::string& event, const std::string& item, const std::string& reached) {
  const HintRow& task = HintRows().at(event);
  std::string gate = GateFromHere(task);
  if (gate.empty()) return false;
  if (reached == gate) {
    if (!Press(gate)) return false;
    std::string need = NeededHere(event);
    bool is_covered = !need.empty() && HintRows().at(need).inv_obj.empty();  // by a puzzle
    if (ZoneIsMoving() && !is_covered) StartDrag(item), DropBehindGate(item, task.use_place);
    return true;
  }
  std::string need = NeededIn(PlaceOnTop(), event);
  bool is_hit = ApplyObj(item, gate) || (!need.empty() && ApplyObj(item, HintRows().at(need).use_place));
  return is_hit && SayItsLine(task, item);
}

// What wants an item first answers as to a press.
bool IsAnsweredThere(const std::string& event, const std::string& item, const std::string& reached) {
  const HintRow& task = HintRows().at(event);
  std::string first = task.use_place;
  bool is_hit = ApplyObj(item, first);
  for (std::string need = reached == first ? "" : NeededHere(event); !need.empty(); need = NeededHere(need)) {
    const HintRow& needed = HintRows().at(need);
    is_hit = is_hit || ApplyObj(item, needed.use_place);
    first = needed.inv_obj.empty() ? "" : needed.use_place;  // a hand, or the puzzle's solution, is no item
  }
  if (!is_hit) return false;
  if (first == task.use_place && SayItsLine(task, item)) return true;
  return (TakesInput(first) && Press(first)) || SayItsLine(task, item);
}

// A sensible idea at the wrong moment: it is told what is still missing.
bool IsAnswered(const std::string& item, const std::string& reached) {
  return std::ranges::any_of(HintRows(), [&](auto& row) {
    auto& [event, task] = row;
    if (IsEventDone(event) || !IsMeantFor(item, task)) return false;
    if (TakesWhatHoldsIt(task, item, reached)) return true;
    return PlaceOf(task) == PlaceOnTop() ? IsAnsweredThere(event, item, reached)
                                         : IsAnsweredFromAfar(event, item, reached);
  });
}

bool IsRemark(const std::string& object) { return GetObjectPrefix(object) == "bbt"; }

bool IsCloseButton(const std::string& object) {
  return object.starts_with(ZONE_CLOSE_BUTTON) || object == CLOSE_UP_CLOSE_BUTTON;
}

bool IsBarArrow(const std::string& object) { return object.starts_with("obj_int_inventory_btn_"); }

// The right item fell beside its place, or beside the way there: it is meant, and goes in all the same.
bool GoesInFromBeside(const std::string& item) {
  if (!NoteIsClose()) return false;
  std::string reached = ReachedObject(PointerPosition());
  bool is_in_close_up = GetCurrentInv().empty() ? IsInSubRoom() && IsBelow(reached, PlaceOnTop())
                                                : IsBelow(reached, "int_deploy_inv_inside");
  const double near = is_in_close_up ? 700 : 130;  // that shows little else: all of it
  for (auto& [event, task] : HintRows()) {
    if (!IsMeantFor(item, task) || !TaskIsReady(event)) continue;
    std::string target = PlaceOf(task) == PlaceOnTop() ? task.use_place : GateFromHere(task);
    if (target.empty() || !TakesInput(target)) continue;
    if (Distance(PositionIn(target, AimOf(target), "zv_level_internal"), PointerPosition()) >= near) continue;
    if (!ApplyObj(item, target)) StartDrag(item), DropBehindGate(item, target);
    return true;
  }
  return false;
}

// The line of this object, or one for all that differ only in their number.
bool SayLineOf(const std::string& object, const std::string& kind) {
  std::string line = kind + GetObjectName(object);
  return SayIfWritten(line) || SayIfWritten(line.substr(0, line.find_last_not_of("0123456789") + 1));
}

// Somebody to whom one offers what he has no use for answers as a person.
bool Declines(const std::string& reached) { return SayLineOf(reached, "bbt_offered_"); }

// Each item has a thought for all the places where it is no use; every second time others are heard.
bool BringsSomethingToMind(const std::string& item) {
  *tried_in_vain = *tried_in_vain == item ? "" : item;
  return !tried_in_vain->empty() && SayLineOf(item, "bbt_wrongapply_");
}

// A window or a note, which takes a press whatever one has in hand.
bool LiesOverTheGame(const std::string& object) {
  return IsBelow(object, WIDGET_LAYER) && !IsBelow(object, InterfaceWidget_Deploy_Inv.name);
}

// They differ only in their number: sign 1 and sign 2.
bool BelongTogether(const std::string& item, const std::string& other) {
  auto kind = [](const std::string& name) { return name.substr(0, name.find_last_not_of("0123456789") + 1); };
  return item != other && kind(item) != item && kind(other) != other && kind(item) == kind(other);
}

// Two that make nothing together say so once; later I may only be putting one back.
void TryTogether(const std::string& item, const std::string& other) {
  bool is_first_time =
      GetObjectPrefix(other) == "inv" && tried_together->insert(std::min(item, other) + std::max(item, other)).second;
  if (is_first_time) WrongApply("bbt_wrongapply_1");
}

// Laid on another item in the bar that lacks something: that opens and takes it, or has no use for it.
void TryOnItem(const std::string& item, const std::string& reached) {
  bool lacks_another = false;
  for (auto& [event, task] : HintRows()) {
    if (task.room != IN_CLOSE_UP || task.inv_obj.empty() || !IsBelow(reached, task.zz_gate) || IsEventDone(event))
      continue;
    lacks_another = true;
    if (!IsMeantFor(item, task)) continue;
    if (GetCurrentInv() != task.zz) Press(task.zz_gate);
    StartDrag(item);
    return void(DropBehindGate(item, task.use_place));
  }
  if (BelongTogether(item, reached)) WrongApply("bbt_belong_together");
  else if (SayIfWritten(LineFor(item, reached)) || SayIfWritten(LineFor(reached, item))) return;
  else if (!lacks_another) TryTogether(item, reached);
  else if (!BringsSomethingToMind(item)) WrongApply();
}

void OfferToCat(const std::string& item) {
  if (!HasALineFor(item, "obj_cat")) WrongApply("bbt_offered_cat");
}

// Into an item in the bar, as soon as the hand is free.
Act TakeIn(std::string holder, std::string item) {
  while (InputIsLocked() || ZoneIsMoving()) co_await Wait(0.05);
  TryOnItem(item, holder);
}

// The chapter's item module is asked first, then the room on screen. Where neither has a use for it, the player hears
// so, unless he only wanted to close the place or to be rid of the item.
const Operation use("Use", [](const Operation::Arguments& operations) {
  if (ZoneIsMoving()) return StartDrag(DraggedObject());  // too early to tell where it falls
  PopupHide();                                            // its name
  for (auto& operation : operations)
    for (auto& name : {GetChapter().level + "_inv", GetCurrentRoom()})
      if (Room* module = FindRoom(name); module && module->Use(operation.TextView())) return;
  std::string reached = ReachedObject(PointerPosition());
  if (IsCloseButton(reached)) return void(Press(reached));
  if (IsBarArrow(reached)) return Press(reached), StartDrag(DraggedObject());  // what it goes into is further along
  if (TakesBack(reached)) return TryOnItem(DraggedObject(), reached);
  if (IsBelow(reached, InterfaceWidget_Pet.name)) return OfferToCat(DraggedObject());
  std::string item = DraggedObject();
  bool is_answered =
      (IsRemark(reached) && HasALineFor(item, reached)) || IsAnswered(item, reached) || HasALineFor(item, reached) ||
      ((answering->contains(reached) || LiesOverTheGame(reached)) && Press(reached)) || GoesInFromBeside(item) ||
      Declines(reached) || BringsSomethingToMind(item) || (IsRemark(reached) && Press(reached));
  if (!is_answered) WrongApply();
});

// Who pulls at an item that opens instead hears in there what it still lacks.
Act TellWhatItLacks(std::string item) {
  std::string close_up = "deploy_" + item;
  for (int glances = 0; GetCurrentInv() != close_up || InputIsLocked(); ++glances) {
    if (glances == 15) co_return;
    co_await Wait(0.1);
  }
  for (bool is_open : {true, false})  // or its lid is still on
    for (auto& [event, task] : HintRows()) {
      if (task.zz != close_up || task.inv_obj.empty() || IsEventDone(event) || TakesInput(task.use_place) != is_open)
        continue;
      if ((is_open && Press(task.use_place)) || SayLine(task, "_lacks")) co_return;
    }
}

bool GoesInto(const std::string& item, const std::string& holder) {
  return std::ranges::any_of(HintRows(), [&](auto& row) {
    auto& [event, task] = row;
    return task.zz == "deploy_" + holder && !IsEventDone(event) && IsMeantFor(item, task);
  });
}

void OpenItem(std::string item) {
  bool opens = ShowDeployInv(item);
  OnNextRelease([=, from = PointerPosition()] {
    constexpr double A_PULL = 60;
    Point to = PointerPosition();
    if (Distance(from, to) <= A_PULL) return;
    if (std::string reached = ReachedObject(to); TakesBack(reached) && GoesInto(reached, item)) TakeIn(item, reached);
    else if (opens) TellWhatItLacks(item);
  });
}
const Operation open_item("OpenItem", OpenItem);
}  // namespace

Act DropBehindGate(std::string item, std::string target) {
  while (ZoneIsMoving() || InputIsLocked()) co_await Wait(0.05);
  if (DraggedObject() != item || DragIsReal() || !IsBelow(target, PlaceOnTop())) co_return;
  Point hand = PointerPosition();
  DropAt(PositionIn(target, AimOf(target), "zv_application"));
  PointerMove(hand);
}

bool SendPet() {
  if (FindRoom(GetCurrentRoom())->Use("use_pet")) return true;
  std::string reached = ReachedObject(PointerPosition()), line = LineFor("inv_pet", reached);
  if (IsCloseButton(reached)) Press(reached);
  else if (IsWritten(line)) ShowBbt(line);
  else if (!IsBelow(reached, WIDGET_LAYER)) ShowBbt("bbt_cat_refuses", 3);
  return false;
}

void Answer(const std::string& object, Callback thought) {
  Set(object, {.event_mdown = thought});
  answering->insert(object);
}

bool ApplyObj(std::string_view item, std::string_view target, Where where, std::string_view holder) {
  if (ZoneIsMoving() || !NoteIsClose()) return false;
  if (where == Where::in_zone && !IsInSubRoom()) return false;
  if (where == Where::in_room && (IsInSubRoom() || !GetCurrentInv().empty())) return false;
  return DropTest(item, target, holder);
}
