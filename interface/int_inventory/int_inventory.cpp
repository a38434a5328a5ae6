// Adding and removing items, and scrolling them.
#include "interface/int_inventory/int_inventory.hpp"

#include <algorithm>
#include <cstdlib>

#include "platform/platform.hpp"
#include "platform/run/queries.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/names.hpp"
#include "shared/sound/audio.hpp"

namespace {
const WidgetClass<Inventory> widget("int_inventory");

// The visible slots lie on an arc; what is scrolled out waits below, at either end.
constexpr Point ITEMS_POSITIONS[] = {{0, -18}, {97, -40}, {196, -52}, {295, -40}, {392, -18}};
constexpr Point ITEM_POSITION_BEGIN{-59, 78}, ITEM_POSITION_END{452, 178};
constexpr double ITEM_MOVE_ANIM_TIME = 0.3;

std::string EmptySlot(int slot) { return "spr_int_inventory_slot" + std::to_string(slot + 1); }

// Text that is no number reads as 0, and whatever lies outside 1 to 5 gives all five slots.
int CountVisibleObjects() {
  static constexpr int MOST = std::size(ITEMS_POSITIONS);
  int configured = std::atoi(Config("inventory_slots").c_str());
  return configured < 1 || configured > MOST ? MOST : configured;
}

// The names in the bar's order with a space between them, or an empty string when there is no bar.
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
    Set(arrow, {.event_mdown = [this, step = side == "left" ? -1 : 1] {
          ArrowClick(step);
          PlayAudio("sfx", "inv_next_stuff");
        }});
    Hover(arrow, "spr_int_inventory_btn_" + side + "_focus");
  }
  // All five get their places here, whatever the setting says; ShowEmptySlots decides which of
  // them are seen.
  for (int slot = 0; slot < static_cast<int>(std::size(ITEMS_POSITIONS)); ++slot)
    Set(EmptySlot(slot), {.pos_x = ITEMS_POSITIONS[slot].x, .pos_y = ITEMS_POSITIONS[slot].y});
  MoveObjects();
}

void Inventory::Destroy() {
  // Items returns a list of its own, so DeleteObject can shrink objects_ during the loop.
  for (auto& item : Items()) DeleteObject(item);
}

std::vector<std::string> Inventory::Items() const {
  std::vector<std::string> names;
  for (auto& entry : objects_) names.push_back(entry.name);
  return names;
}

// The pointer holds only until objects_ next grows or shrinks.
Inventory::Entry* Inventory::Find(std::string_view item) {
  auto found = std::find_if(objects_.begin(), objects_.end(), [&](auto& entry) { return entry.name == item; });
  return found == objects_.end() ? nullptr : &*found;
}

// ---- Adding and removing

void Inventory::AddObject(const std::string& item, const std::string& object, Callback landed, const std::string& res) {
  // While a level loads or progress is being executed nothing flies: the scene's object is deleted
  // and the item is in its slot at once.
  bool flies = !object.empty() && Exists(object) && !LevelIsLoading() && !is_progress_executing_now();
  if (flies) Set(object, {.input = false});
  else if (!object.empty()) Delete(object);
  // An item the player already has gets no second entry, only a higher count.
  if (!Find(item)) {
    objects_.push_back({.name = item, .word = GetObjectName(item)});
    Bind(objects_.back());
  }
  Entry& entry = *Find(item);
  ++entry.count;
  entry.landed = std::move(landed);
  // Scrolls before the holders are made, because MakeHolders works out the slot from left_.
  BringIntoView(entry);
  if (entry.count == 1) MakeHolders(entry);
  if (flies) Fly(entry, object, res);
  else Arrive(entry);
  // Arrive may have called back and removed the item, so entry must not be used from here on.
  opened_by_player_ = false;
  if (!is_opened_ && (!in_the_air_.empty() || !is_autohide_)) Open();
  MoveObjects();
}

// Builds a chain so that movements don't disturb each other: the hub scrolls, the sub hub is where
// flights end, and the holder inside it is zoomed and dragged with the item. The entry must be an
// element of objects_, as its index comes from its address.
void Inventory::MakeHolders(Entry& entry) {
  entry.slot = SlotOf(static_cast<size_t>(&entry - objects_.data()));
  Point place = PlaceOf(entry.slot);
  Create(Kind::obj, entry.Hub(), "obj_int_inventory");
  Set(entry.Hub(), {.pos_x = place.x, .pos_y = place.y});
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

// The flag is cleared before the empty slots are drawn, so that the empty picture gives way to the
// item's own slot.
void Inventory::Arrive(Entry& entry) {
  entry.arriving = false;
  Set(entry.Slot(), {.visible = true});
  ShowEmptySlots();
  // Called through a copy and as the last step, since the entry may be gone afterwards.
  if (auto landed = entry.landed) landed();  // may remove the item
}

void Inventory::DeleteObject(const std::string& item) {
  Entry* entry = Find(item);
  if (!entry) return;
  StopCarry(entry->Holder());
  in_the_air_.erase(item);
  // Copies are numbered from 1 to count. Those that have landed are no longer in in_the_air_, so
  // only the ones still flying are stopped and deleted.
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
  // Must come before the holders are deleted, or the item would go with them.
  Attach(item, "int_inventory_items_hub");
  Delete({entry->Holder(), entry->Hub()});
  // Keeps the view full. With 5 slots, 7 items and left_ at 2, removing one in view leaves 6, and
  // left_ 1 shows the last five. One scrolled out to the left has slot -1 and counts too, as the
  // rest move down by one; one waiting at the right changes nothing.
  if (left_ > 0 && entry->slot < CountVisibleObjects()) --left_;
  objects_.erase(objects_.begin() + (entry - objects_.data()));
  MoveObjects();
}

// ---- Slots and scrolling

int Inventory::SlotOf(size_t index) const {
  // With left_ at 2 and 5 slots, index 1 gives -1, index 2 gives 0, index 6 gives 4, and index 9
  // gives 5, the common slot of those waiting at the right.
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
  // The larger of the two is taken first because the subtraction is unsigned: 3 items in 5 slots
  // give 0 and not a huge number, and 7 items give 2.
  return std::max(objects_.size(), visible) - visible;
}

void Inventory::BringIntoView(const Entry& entry) {
  size_t index = static_cast<size_t>(&entry - objects_.data()), visible = static_cast<size_t>(CountVisibleObjects());
  // Scrolls no further than needed, and not at all if the item is in view. With 5 slots, index 6
  // needs left_ from 2 to 6, so 0 becomes 2; index 1 allows 0 to 1, so 2 becomes 1.
  left_ = std::clamp(left_, index + 1 > visible ? index + 1 - visible : 0, index);
}

void Inventory::ShowObject(std::string_view item) {
  Entry* entry = Find(item);
  if (!entry) return;
  size_t before = left_;
  BringIntoView(*entry);
  if (left_ != before) MoveObjects();
}

void Inventory::ArrowClick(int step) {
  // Presses are also ignored until the last move has had its 0.3 s.
  if (!(step < 0 ? left_ > 0 : left_ < LastView()) || Now() < moving_until_) return;
  // A step of -1 becomes the largest size_t, and the sum wraps round to left_ - 1. The check above
  // keeps left_ from passing 0.
  left_ += static_cast<size_t>(step);
  MoveObjects();
}

void Inventory::ShowArrows() {
  for (auto [side, more] : {std::pair("left", left_ > 0), std::pair("right", left_ < LastView())}) {
    std::string arrow = std::string("int_inventory_btn_") + side;
    Set("obj_" + arrow, {.input = is_opened_ && more});
    Set("spr_" + arrow + "_na", {.visible = !more});
  }
}

// Brings everything in line with objects_ and left_; to be called after either has changed.
void Inventory::MoveObjects() {
  ShowArrows();
  for (size_t i = 0; i < objects_.size(); ++i) {
    Entry& entry = objects_[i];
    int before = std::exchange(entry.slot, SlotOf(i));
    Animate(entry.Hub(), Key::pos_xy, {{ITEM_MOVE_ANIM_TIME, PlaceOf(entry.slot), EASE_BOTH}});
    // Only an item that crosses the edge of the view fades and changes size. A new one has its
    // slot from MakeHolders already, so it doesn't count as crossing.
    if (IsSeen(before) == IsSeen(entry.slot)) continue;
    double shown = IsSeen(entry.slot) ? 1 : 0;
    Ease ease = shown ? EASE_SLOW_START : EASE_SLOW_END;
    Animate(entry.Hub(), Key::scale_xy, {{ITEM_MOVE_ANIM_TIME, shown, ease}});
    Animate(entry.Hub(), Key::alp, {{ITEM_MOVE_ANIM_TIME, shown, ease}});
  }
  ShowEmptySlots();
  ForgetClosing();
  moving_until_ = Now() + ITEM_MOVE_ANIM_TIME;
}

void Inventory::ShowEmptySlots() {
  for (int slot = 0; slot < static_cast<int>(std::size(ITEMS_POSITIONS)); ++slot) {
    // An item whose first copy is still flying leaves its slot looking empty until it lands.
    bool filled = std::ranges::any_of(objects_, [&](auto& entry) { return entry.slot == slot && !entry.arriving; });
    Set(EmptySlot(slot), {.visible = slot < CountVisibleObjects() && !filled});
  }
}

// ---- What the game calls

void InventoryItemAdd(std::string_view item, std::string_view object, Callback landed, std::string_view res) {
  // Without a bar the scene's object still goes away, but landed is not called.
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
