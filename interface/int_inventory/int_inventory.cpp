#include "interface/int_inventory/int_inventory.hpp"

#include <algorithm>
#include <cstdlib>

#include "platform/platform.hpp"
#include "platform/run/queries.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const WidgetClass<Inventory> widget("int_inventory");

// The visible slots lie on an arc; what is scrolled out waits below, at either end.
constexpr Point ITEMS_POSITIONS[] = {{-40, -7},  {19, -23},  {78, -33},  {137, -40}, {196, -42},
                                     {255, -40}, {314, -33}, {373, -23}, {432, -7}};
constexpr Point ITEM_POSITION_BEGIN{-94, 78}, ITEM_POSITION_END{487, 178};
constexpr Rect SLOTS{-83, -100, 558, 130};
constexpr double ITEM_MOVE_ANIM_TIME = 0.3, GLANCE = 0.1;

std::string EmptySlot(int slot) { return "spr_int_inventory_slot" + std::to_string(slot + 1); }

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
  for (std::string side : {"left", "right"}) {
    std::string arrow = "obj_int_inventory_btn_" + side;
    Set(arrow, {.event_mdown = [this, right = side == "right"] {
          ArrowClick(right);
          PlayAudio("sfx", "inv_next_stuff");
        }});
    Hover(arrow, "spr_int_inventory_btn_" + side + "_focus");
  }
  for (int slot = 0; slot < static_cast<int>(std::size(ITEMS_POSITIONS)); ++slot)
    Set(EmptySlot(slot), {.pos_x = ITEMS_POSITIONS[slot].x, .pos_y = ITEMS_POSITIONS[slot].y});
  MoveObjects();
}

std::vector<std::string> Inventory::Items() const {
  std::vector<std::string> names;
  for (auto& entry : objects_)
    if (!entry.IsGap()) names.push_back(entry.name);
  return names;
}

// With its gaps, if anything of that row is left. What came without the player lies behind it.
void Inventory::LayAsBefore() {
  std::vector<Entry> row;
  for (auto& place : std::as_const(ProgressCommon())["bar"].Items()) {
    if (place.Text().empty()) row.push_back({.gap = ++gaps_});
    else if (Entry* entry = Find(place.Text())) row.push_back(std::exchange(*entry, {}));
  }
  if (std::ranges::all_of(row, &Entry::IsGap)) row.clear();
  for (auto& entry : objects_)
    if (!entry.IsGap()) row.push_back(std::move(entry));
  objects_ = std::move(row);
  MoveObjects();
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
    Entry& place = PlaceFor(item);
    place = {.name = item, .word = GetObjectName(item)};
    Bind(place);
  }
  Entry& entry = *Find(item);
  ++entry.count;
  entry.landed = std::move(landed);
  if (!IsReachedInto()) BringIntoView(entry);
  if (entry.count == 1) MakeHolders(entry);
  if (flies) Fly(entry, object, res);
  else Arrive(entry);
  opened_by_player_ = false;
  if (!is_opened_ && (!in_the_air_.empty() || !is_autohide_)) Open();
  MoveWhenLetBe(item);
}

// What an item becomes takes its place. Else new things go to the end of the row; when that is full, into its last gap.
Inventory::Entry& Inventory::PlaceFor(const std::string& item) {
  auto place = std::ranges::find(objects_, item, &Entry::heir);
  if (place != objects_.end() && IsSeen(SlotOf(static_cast<size_t>(place - objects_.begin())))) return *place;
  auto end = std::find_if_not(objects_.rbegin(), objects_.rend(), [](auto& entry) { return entry.IsGap(); }).base();
  auto latest = std::ranges::max_element(objects_, {}, &Entry::gap);
  bool is_full = end - objects_.begin() >= static_cast<ptrdiff_t>(left_) + CountVisibleObjects();
  if (is_full && latest->IsGap()) return *latest;
  return end == objects_.end() ? objects_.emplace_back() : *end;
}

void Inventory::MakeHolders(Entry& entry) {
  entry.slot = SlotOf(static_cast<size_t>(&entry - objects_.data()));
  Point place = PlaceOf(entry.slot);
  double shown = IsSeen(entry.slot) ? 1 : 0;
  Create(Kind::obj, entry.Hub(), "obj_int_inventory");
  Set(entry.Hub(), {.pos_x = place.x, .pos_y = place.y, .scale_x = shown, .scale_y = shown, .alp = shown});
  Create(Kind::spr, entry.Slot(), entry.Hub());
  Set(entry.Slot(), {.pos_z = -1,
                     .visible = objects_.size() > static_cast<size_t>(CountVisibleObjects()),
                     .input = false,
                     .res = "assets/interface/int_inventory/slot"});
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

void Inventory::DeleteObject(const std::string& item, const std::string& heir) {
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
  // The item is kept: a use that fails brings it back.
  Set(item, {.event_menter = entry->menter,
             .event_mleave = entry->mleave,
             .event_startdrag = entry->startdrag,
             .event_dragdrop = entry->dragdrop});
  Attach(item, "int_inventory_items_hub");
  Delete({entry->Holder(), entry->Hub()});
  if (Entry* there = heir.empty() ? nullptr : Find(heir)) std::swap(*there, *entry), entry = there;
  LeaveGap(*entry, heir.empty() ? item : heir);
  MoveObjects();
}

// What is left keeps its place, which the player knows by now, unless nothing is left in view.
void Inventory::LeaveGap(Entry& entry, const std::string& heir) {
  auto index = &entry - objects_.data();
  bool was_seen = IsSeen(SlotOf(static_cast<size_t>(index)));
  entry = {.gap = ++gaps_, .heir = heir};
  if (!was_seen) {
    objects_.erase(objects_.begin() + index);
    if (static_cast<size_t>(index) < left_) --left_;
    return;
  }
  bool sees_any = std::ranges::any_of(objects_, [&](auto& other) { return IsSeen(other.slot); });
  if (LevelIsLoading() || !sees_any) CloseGaps();
}

void Inventory::CloseGaps() {
  auto first = objects_.begin() + static_cast<ptrdiff_t>(left_);
  left_ -= static_cast<size_t>(std::ranges::count_if(objects_.begin(), first, &Entry::IsGap));
  std::erase_if(objects_, [](auto& entry) { return entry.IsGap(); });
  left_ = std::min(left_, LastView());
}

Act Inventory::BringBack() {
  while (IsReachedInto()) co_await Wait(GLANCE);
  bool has_more = std::ranges::any_of(objects_, [&](auto& entry) { return !entry.IsGap() && !IsSeen(entry.slot); });
  if (!has_more || std::ranges::none_of(objects_, &Entry::IsGap)) co_return;
  CloseGaps();
  MoveObjects();
}

// ---- Slots and scrolling

int Inventory::SlotOf(size_t index) const {
  if (index < left_) return -1;
  return std::min(static_cast<int>(index - left_), CountVisibleObjects());
}

bool Inventory::IsSeen(int slot) const { return slot >= 0 && slot < CountVisibleObjects(); }

Point Inventory::PlaceOf(int slot) const {
  if (slot < 0) return ITEM_POSITION_BEGIN;
  return IsSeen(slot) ? ITEMS_POSITIONS[slot] : ITEM_POSITION_END;
}

// The first one in view when the last ones are.
size_t Inventory::LastView() const {
  size_t visible = static_cast<size_t>(CountVisibleObjects());
  return std::max(objects_.size(), visible) - visible;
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
  if (left_ != before) MoveObjects();
}

Act Inventory::Offer(std::string item) {
  while (IsReachedInto()) co_await Wait(GLANCE);
  ShowObject(item);
}

// On to the next ones, as many as there is room for.
void Inventory::ArrowClick(bool right) {
  CloseGaps();
  size_t view = static_cast<size_t>(CountVisibleObjects());
  left_ = right ? std::min(left_ + view, LastView()) : left_ - std::min(left_, view);
  MoveObjects();
}

void Inventory::ShowArrows() {
  for (auto [side, more] : {std::pair("left", left_ > 0), std::pair("right", left_ < LastView())}) {
    std::string arrow = std::string("int_inventory_btn_") + side;
    Set("obj_" + arrow, {.input = is_opened_ && more});
    Set("spr_" + arrow + "_na", {.visible = !more});
  }
}

void Inventory::MoveObjects() {
  ShowArrows();
  for (size_t i = 0; i < objects_.size(); ++i) {
    Entry& entry = objects_[i];
    if (entry.IsGap()) continue;
    int before = std::exchange(entry.slot, SlotOf(i));
    Animate(entry.Hub(), Key::pos_xy, {{ITEM_MOVE_ANIM_TIME, PlaceOf(entry.slot), EASE_BOTH}});
    if (IsSeen(before) == IsSeen(entry.slot)) continue;
    double shown = IsSeen(entry.slot) ? 1 : 0;
    Ease ease = shown ? EASE_SLOW_START : EASE_SLOW_END;
    Animate(entry.Hub(), Key::scale_xy, {{ITEM_MOVE_ANIM_TIME, shown, ease}});
    Animate(entry.Hub(), Key::alp, {{ITEM_MOVE_ANIM_TIME, shown, ease}});
  }
  ShowEmptySlots();
  ForgetClosing();
  if (LevelIsLoading()) return;
  Value::List row;
  for (auto& entry : objects_) row.emplace_back(entry.name);
  ProgressCommon()["bar"] = row;
}

bool Inventory::IsReachedInto() const {
  Point bar = PositionOnField("obj_int_inventory"), pointer = PointerPosition();
  return is_opened_ && dragging_.empty() && !LevelIsLoading() && SLOTS.Contains({pointer.x - bar.x, pointer.y - bar.y});
}

// Nothing slips away under the pointer: a new thing for which there is no room moves the others when it has left.
Act Inventory::MoveWhenLetBe(std::string newest) {
  while (IsReachedInto()) co_await Wait(GLANCE);
  if (Entry* entry = Find(newest)) {
    auto gap = std::ranges::find_if(objects_, &Entry::IsGap);  // somebody made room meanwhile
    if (!IsSeen(entry->slot) && gap != objects_.end()) std::swap(*gap, *entry), entry = &*gap;
    BringIntoView(*entry);
  }
  MoveObjects();
}

void Inventory::ShowEmptySlots() {
  for (int slot = 0; slot < static_cast<int>(std::size(ITEMS_POSITIONS)); ++slot) {
    bool filled = std::ranges::any_of(objects_, [&](auto& entry) { return entry.slot == slot && !entry.arriving; });
    Set(EmptySlot(slot), {.visible = slot < CountVisibleObjects() && !filled});
  }
}

// ---- What the game calls

void InventoryItemAdd(std::string_view item, std::string_view object, Callback landed, std::string_view res) {
  if (auto* bar = Added<Inventory>())
    bar->AddObject(std::string(item), std::string(object), std::move(landed), std::string(res));
  else Delete(object);
}
void InventoryItemRemove(std::string_view item, std::string_view heir) {
  if (auto* bar = Added<Inventory>()) bar->DeleteObject(std::string(item), std::string(heir));
}
void InventoryShowObject(std::string_view item) {
  if (auto* bar = Added<Inventory>()) bar->ShowObject(item);
}
void InventoryLayAsBefore() {
  if (auto* bar = Added<Inventory>()) bar->LayAsBefore();
}
void InventoryOffer(std::string_view item) {
  if (auto* bar = Added<Inventory>()) bar->Offer(std::string(item));
}
void InventoryBringBack() {
  if (auto* bar = Added<Inventory>()) bar->BringBack();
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
