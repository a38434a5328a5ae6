#include "interface/int_inventory/int_inventory.hpp"

#include <algorithm>
#include <cstdlib>

#include "platform/platform.hpp"
#include "platform/run/queries.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/sound/audio.hpp"

namespace {
const WidgetClass<Inventory> widget("int_inventory");

// The visible slots lie on an arc; what is scrolled out waits below, at either end.
constexpr Point ITEMS_POSITIONS[] = {{0, -18}, {97, -40}, {196, -52}, {295, -40}, {392, -18}};
constexpr Point ITEM_POSITION_BEGIN{-59, 78}, ITEM_POSITION_END{452, 178};
constexpr Rect SLOTS{-48, -100, 488, 130};
constexpr double ITEM_MOVE_ANIM_TIME = 0.3, GLANCE = 0.1;
constexpr double COMES_BACK = 2;  // for the next thing, whose place he knows

int CountVisibleObjects() {
  static constexpr int MOST = std::size(ITEMS_POSITIONS);
  int configured = std::atoi(Config("inventory_slots").c_str());
  return configured < 1 || configured > MOST ? MOST : configured;
}

const Query items("items", [](std::string_view) {
  std::string all;
  if (auto* bar = Added<Inventory>())
    for (auto& item : bar->Items()) all += (all.empty() ? "" : " ") + item;
  return all;
});
}  // namespace

void Inventory::Init() {
  InitOpening();
  for (auto [side, step] : {std::pair("left", -1), std::pair("right", 1)}) {
    std::string arrow = std::string("obj_int_inventory_btn_") + side;
    Set(arrow, {.event_mdown = [this, step = step] {
          ArrowClick(step);
          PlayAudio("sfx", "inv_next_stuff");
        }});
    Hover(arrow, std::string("spr_int_inventory_btn_") + side + "_focus");
  }
  MoveObjects();
}

std::vector<std::string> Inventory::Items() const {
  std::vector<std::string> names;
  for (auto& entry : objects_) names.push_back(entry.name);
  return names;
}

Inventory::Entry* Inventory::Find(std::string_view item) {
  auto found = std::find_if(objects_.begin(), objects_.end(), [&](auto& entry) { return entry.name == item; });
  return found == objects_.end() ? nullptr : &*found;
}

// ---- Adding and removing

void Inventory::AddObject(const std::string& item, const std::string& object, Callback landed, const std::string& res) {
  bool flies = !object.empty() && Exists(object) && !LevelIsLoading() && !is_progress_executing_now();
  if (flies) Set(object, {.input = false});
  else if (!object.empty()) Delete(object);
  if (!Find(item)) {
    objects_.push_back({.name = item, .word = GetObjectName(item)});
    Bind(objects_.back());
  }
  Entry& entry = *Find(item);
  ++entry.count;
  entry.landed = std::move(landed);
  bool is_new = entry.count == 1;
  if (is_new && objects_.size() > 1)  // behind the last, wherever that still is
    entry.slot = std::min(objects_[objects_.size() - 2].slot + 1, CountVisibleObjects());
  bool makes_room = !IsSeen(entry.slot) && !IsReachedInto();
  if (makes_room) BringIntoView(entry);
  if (makes_room && is_new) entry.slot = SlotOf(objects_.size() - 1);
  if (is_new) MakeHolders(entry);
  if (flies) Fly(entry, object, res);
  else Arrive(entry);
  opened_by_player_ = false;
  if (!is_opened_ && (!in_the_air_.empty() || !is_autohide_)) Open();
  if (makes_room) MoveObjects();
  else MoveWhenLetBe(item);
}

void Inventory::MakeHolders(Entry& entry) {
  Point place = PlaceOf(entry.slot);
  double shown = IsSeen(entry.slot) ? 1 : 0;
  Create(Kind::obj, entry.Hub(), "obj_int_inventory");
  Set(entry.Hub(), {.pos_x = place.x, .pos_y = place.y, .scale_x = shown, .scale_y = shown, .alp = shown});
  Create(Kind::spr, entry.Slot(), entry.Hub());
  Set(entry.Slot(), {.pos_z = -1, .visible = false, .input = false, .res = "assets/interface/int_inventory/slot"});
  Create(Kind::obj, entry.SubHub(), entry.Hub());
  Create(Kind::obj, entry.Holder(), entry.SubHub());
  Set(entry.Holder(), {.pos_z = 13, .scale_x = ITEM_SCALE, .scale_y = ITEM_SCALE});
  Set(entry.name, {.pos_x = 0, .pos_y = 0, .input = true});
  Attach(entry.name, entry.Holder());
}

void Inventory::Arrive(Entry& entry) {
  entry.arriving = false;
  Set(entry.Slot(), {.visible = true});
  ShowEmptySlots();
  if (auto landed = entry.landed) landed();  // may remove the item
}

void Inventory::DeleteObject(const std::string& item) {
  Entry* entry = Find(item);
  if (!entry) return;
  StopCarry(entry->Holder());
  in_the_air_.erase(item);
  for (int copy = 1; copy <= entry->count; ++copy)
    if (std::string flyer = entry->Flyer(copy); in_the_air_.erase(flyer)) {
      StopCarry(flyer);
      Delete(flyer);
    }
  if (dragging_ == item) {
    ShowCursor(CURSOR_DEFAULT);
    HandIsEmpty();
  }
  size_t index = static_cast<size_t>(entry - objects_.data());
  if (left_ > 0 && index < left_ + static_cast<size_t>(CountVisibleObjects())) --left_;
  // The item is kept: a use that fails brings it back.
  Set(item, {.event_menter = entry->menter,
             .event_mleave = entry->mleave,
             .event_startdrag = entry->startdrag,
             .event_dragdrop = entry->dragdrop});
  Attach(item, "int_inventory_items_hub");
  Delete({entry->Holder(), entry->Hub()});
  objects_.erase(objects_.begin() + static_cast<ptrdiff_t>(index));
  ShowEmptySlots();
  MoveWhenLetBe();
}

// ---- Slots and scrolling

int Inventory::SlotOf(size_t index) const {
  if (index < left_) return -1;
  return std::min(static_cast<int>(index - left_), CountVisibleObjects());
}

bool Inventory::IsSeen(int slot) const { return slot >= 0 && slot < CountVisibleObjects(); }

Point Inventory::PlaceOf(int slot) const {
  if (slot < 0) return ITEM_POSITION_BEGIN;
  return slot < CountVisibleObjects() ? ITEMS_POSITIONS[slot] : ITEM_POSITION_END;
}

void Inventory::BringIntoView(const Entry& entry) {
  size_t index = static_cast<size_t>(&entry - objects_.data()), visible = static_cast<size_t>(CountVisibleObjects());
  left_ = std::clamp(left_, index + 1 > visible ? index + 1 - visible : 0, index);
}

void Inventory::ShowObject(std::string_view item) {
  Entry* entry = Find(item);
  if (!entry) return;
  size_t before = left_;
  BringIntoView(*entry);
  if (left_ != before || !IsSeen(entry->slot)) MoveObjects();
}

void Inventory::ArrowClick(int step) {
  bool can = step < 0 ? left_ > 0 : left_ + static_cast<size_t>(CountVisibleObjects()) < objects_.size();
  if ((!can && is_settled_) || Now() < moving_until_) return;  // what is sought may lie beyond a gap
  if (can) left_ += static_cast<size_t>(step);
  MoveObjects();
}

void Inventory::ShowArrows() {
  bool more_right = left_ + static_cast<size_t>(CountVisibleObjects()) < objects_.size();
  for (auto [side, more] : {std::pair("left", left_ > 0), std::pair("right", more_right)}) {
    std::string arrow = std::string("int_inventory_btn_") + side;
    Set("obj_" + arrow, {.input = is_opened_ && more});
    Set("spr_" + arrow + "_na", {.visible = !more});
  }
}

void Inventory::MoveObjects() {
  is_settled_ = true;
  ShowArrows();
  for (size_t i = 0; i < objects_.size(); ++i) {
    Entry& entry = objects_[i];
    int before = std::exchange(entry.slot, SlotOf(i));
    Animate(entry.Hub(), Key::pos_xy, {{ITEM_MOVE_ANIM_TIME, PlaceOf(entry.slot), EASE_BOTH}});
    if (IsSeen(before) == IsSeen(entry.slot)) continue;
    double shown = IsSeen(entry.slot) ? 1 : 0;
    Ease ease = shown ? EASE_SLOW_START : EASE_SLOW_END;
    Animate(entry.Hub(), Key::scale_xy, {{ITEM_MOVE_ANIM_TIME, shown, ease}});
    Animate(entry.Hub(), Key::alp, {{ITEM_MOVE_ANIM_TIME, shown, ease}});
  }
  ShowEmptySlots();
  moving_until_ = Now() + ITEM_MOVE_ANIM_TIME;
  ForgetClosing();
}

bool Inventory::IsReachedInto() const {
  Point bar = PositionOnField("obj_int_inventory"), pointer = PointerPosition();
  return is_opened_ && dragging_.empty() && !LevelIsLoading() && SLOTS.Contains({pointer.x - bar.x, pointer.y - bar.y});
}

// Nothing slips away from the player's hand: what comes or goes moves the others when he has let the bar be for a
// while, and can see it.
Act Inventory::MoveWhenLetBe(std::string newest) {
  is_settled_ = false;
  let_be_since_ = Now();
  while (!is_settled_ && is_opened_ && !LevelIsLoading() && Now() < let_be_since_ + COMES_BACK) {
    co_await Wait(GLANCE);
    if (IsReachedInto() || !dragging_.empty() || InputIsLocked()) let_be_since_ = Now();
  }
  if (is_settled_) co_return;
  if (Entry* entry = Find(newest)) BringIntoView(*entry);
  MoveObjects();
}

void Inventory::ShowEmptySlots() {
  for (int slot = 0; slot < static_cast<int>(std::size(ITEMS_POSITIONS)); ++slot) {
    bool filled = std::ranges::any_of(objects_, [&](auto& entry) { return entry.slot == slot && !entry.arriving; });
    Set("spr_int_inventory_slot" + std::to_string(slot + 1), {.visible = slot < CountVisibleObjects() && !filled});
  }
}

// ---- What the game calls

void InventoryItemAdd(std::string_view item, std::string_view object, Callback landed, std::string_view res) {
  if (auto* bar = Added<Inventory>())
    bar->AddObject(std::string(item), std::string(object), std::move(landed), std::string(res));
  else Delete(object);
}
void InventoryItemRemove(std::string_view item) {
  if (auto* bar = Added<Inventory>()) bar->DeleteObject(std::string(item));
}
void InventoryShowObject(std::string_view item) {
  if (auto* bar = Added<Inventory>()) bar->ShowObject(item);
}
void InventoryOpen() {
  if (auto* bar = Added<Inventory>()) bar->KeepOpen();
}
void InventoryClose() {
  if (auto* bar = Added<Inventory>()) bar->Close();
}
bool InventoryAutoHideGet() {
  auto* bar = Added<Inventory>();
  return !bar || bar->GetAutohide();
}
void InventoryAutoHideLoad() { InventoryAutoHideSet(Root()["inventory_autohide"].Bool(), true); }
