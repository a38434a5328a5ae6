// The sparkles that show where to act: over things of the scene, and over items in the bar.
#include <vector>

#include "levels/common/help/hints.hpp"
#include "platform/platform.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// Hangs a sparkle on the objects that a hint names and takes it away when its fade ends.
// PointAtTask reads the task's row and hands its objects to PointAt, which sends items to the bar
// and the rest to the scene. Each pointer lives in a holder named after its target; by that name a
// second one on the same target is prevented, and EndPointer and DeleteHintFx find what to delete.
constexpr std::string_view EFFECT = "assets/interface/int_effects/anm_hint",
                           ITEM_EFFECT = "assets/interface/int_effects/anm_hint_inventory";
constexpr double SHOW_TIME = 0.4, HOLD_TIME = 2.5, HOLD_TIME_IN_ZONE = 2.3, ITEM_TIME = 2.5, ITEM_HIDE_TIME = 0.3;

PerLevel<std::vector<std::string>> targets;  // what is pointed at now, and what has gone with its pointer

std::string HolderOf(std::string_view target) { return "obj_hint_" + std::string(target); }

void EndPointer(const std::string& target) {
  std::erase(*targets, target);
  Delete(HolderOf(target));
}

void MakeEffect(const std::string& target, std::string_view effect) {
  std::string name = "anm_hint_" + target;
  Create(Kind::anim, name, HolderOf(target));
  Set(name, {.input = false, .res = effect});
  PlayClip(name, "DoAnim");
}

bool IsItem(std::string_view target) { return target.starts_with("inv_"); }

void PointAtItem(const std::string& item) {
  InventoryOpen();
  InventoryShowObject(item);
  Create(Kind::obj, HolderOf(item), item);
  MakeEffect(item, ITEM_EFFECT);
  Animate(HolderOf(item), Key::alp, {{0, 1}, {ITEM_TIME, 1}, {ITEM_TIME + ITEM_HIDE_TIME, 0}},
          [item] { EndPointer(item); });
}

// Where the pointer hangs, so that it moves and goes with what it points at.
std::string ParentFor(std::string_view target, std::string_view event) {
  // The first that fits is taken, so the order counts: an open zone claims every target that is
  // neither the pet's nor inside the open item. The row is asked only when no zone is open, and
  // without a row the room on screen has to do.
  if (target == PetGetHintObj("cat")) return "obj_int_pet";
  if (std::string item = GetCurrentInv(); !item.empty() && IsBelow(target, item)) return item;
  if (std::string zone = GetCurrentSubRoom(); !zone.empty()) return zone;
  auto row = HintRows().find(event);
  if (row == HintRows().end()) return GetCurrentRoom();
  std::string prefix = GetObjectPrefix(row->second.zz);
  return prefix == "mg" || prefix == "ho" ? row->second.zz : row->second.room;
}

void PointAtScene(const std::string& target, std::string_view event) {
  std::string parent = ParentFor(target, event), holder = HolderOf(target);
  // Worked out in the parent's coordinates, because the holder is placed inside the parent.
  Point at = PositionIn(target, AimOf(target), parent);
  bool in_zone = GetObjectPrefix(parent) == "zz" && !target.starts_with(ZONE_CLOSE_BUTTON);
  // The pointer is full at 0.4 seconds, starts to fade at 2.5 and is gone at 2.9; in a zone it
  // starts at 2.3 and is gone at 2.7.
  double hold = in_zone ? HOLD_TIME_IN_ZONE : HOLD_TIME;
  Create(Kind::obj, holder, parent);
  Set(holder, {.pos_x = at.x, .pos_y = at.y, .pos_z = 1000, .alp = 0, .input = false});
  MakeEffect(target, EFFECT);
  Animate(holder, Key::alp, {{0, 0}, {SHOW_TIME, 1}, {hold, 1}, {hold + SHOW_TIME, 0}},
          [target] { EndPointer(target); });
}
}  // namespace

Point AimOf(std::string_view object) {
  if (std::string aim = std::string(object) + "_aim"; Exists(aim)) return PositionIn(aim, object);
  if (auto free = ReachablePoint(object)) return *free;
  return MiddleOf(AreaOf(object));
}

void PointAt(std::string_view object, std::string_view event) {
  std::string target(object);
  if (!Exists(target) || Exists(HolderOf(target))) return;
  targets->push_back(target);
  IsItem(target) ? PointAtItem(target) : PointAtScene(target, event);
}

void PointAtTask(std::string_view event) {
  auto found = HintRows().find(event);
  if (found == HintRows().end()) return;
  // A copy, so a module that changes its row while the pointers are made can't change the names in
  // use here.
  const HintRow row = found->second;
  bool for_pet = !row.pet_place.empty() && HasPet();
  if (for_pet)
    for (auto& object : {PetGetHintObj("cat"), row.pet_place}) PointAt(object, event);
  else
    for (auto& object : {row.get_obj, row.inv_obj, row.use_place}) PointAt(object, event);
  // A task without a row has returned before this, so it doesn't cost the player the hint.
  ButtonHintSpend();
}

void DeleteHintFx() {
  // The exchange empties the list first and the loop walks the old one, so nothing that Delete
  // sets off can change the vector under the loop.
  for (auto& target : std::exchange(*targets, {})) Delete(HolderOf(target));
}
