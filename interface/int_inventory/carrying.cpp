// Items on their way: from the scene into the bar, from the bar to the pointer, and back when a drop was no use.
#include "interface/int_inventory/int_inventory.hpp"

#include "shared/cursors.hpp"
#include "shared/names.hpp"

namespace {
constexpr double MORPH_TIME = 0.3, ITEM_MOUSE_OVER_ANIM_TIME = 0.15, ITEM_SCALE_FOCUS = 1,
                 FLIGHT_TIME = 0.6;  // of Transport::scene_to_inventory

// There is no key at time 0, so the zoom starts from whatever scale the holder has, even in the
// middle of another zoom.
void Zoom(const std::string& holder, double scale) {
  Animate(holder, Key::scale_xy, {{ITEM_MOUSE_OVER_ANIM_TIME, scale, EASE_BOTH}});
}
}  // namespace

// The picked thing shrinks while the item grows in its place; then both fly to the slot.
void Inventory::Fly(Entry& entry, const std::string& object, const std::string& res) {
  // AddObject has already raised the count, so each copy in flight has its own name: the second
  // "inv_bag" flies as "fly_int_inventory_bag_2".
  std::string item = entry.name, flyer = entry.Flyer(entry.count), target = entry.SubHub(),
              word = GetObjectName(object);
  bool first = entry.count == 1;
  // Read before the object changes its parent. The flyer takes this position and the object goes
  // to 0, 0 inside it, so nothing jumps on the screen.
  Point from = PositionIn(object, InterfaceWidget_Top_Name);
  Create(Kind::obj, flyer, InterfaceWidget_Top_Name);
  Set(flyer, {.pos_x = from.x, .pos_y = from.y, .input = false});
  Set(object, {.pos_x = 0, .pos_y = 0});
  Attach(object, flyer);
  // Only the first copy has to appear in the slot. For a later one the item already stands there
  // and must stay visible.
  if (first) {
    entry.arriving = true;
    Set(target, {.scale_x = 0, .scale_y = 0});
  }
  in_the_air_.insert(flyer);

  std::string suffix = "_morph_" + std::to_string(entry.count), morph = item + suffix;
  // Without a picture of its own, the thing turns into a copy of the item, less its "_plus" part,
  // whose name has got the suffix as well.
  if (res.empty()) {
    Copy(item, suffix, flyer);
    if (std::string plus = item + "_plus" + suffix; Exists(plus)) Delete(plus);
  } else {
    morph = object + suffix;
    Create(Kind::spr, morph, flyer);
    Set(morph, {.res = res});
  }
  std::string flash = "fx_" + word + "_top", smoke = "fx_" + word + "_bot";
  Create(Kind::pfx, flash, flyer);
  Set(flash, {.pos_z = 1001, .res = "assets/levels/common/fx/inv/fx_flash"});
  Animate(object, Key::scale_xy, {{MORPH_TIME, 0}});
  Set(morph, {.pos_z = 1000});
  // The callbacks hold copies of the names and not the entry: objects_ may grow or shrink during
  // the 0.3 s of morphing and the 0.6 s of flight, which would leave a reference dangling.
  Animate(morph, Key::scale_xy, {{0, 0}, {MORPH_TIME, 1}}, [=, this] {
    Create(Kind::pfx, smoke, flyer);
    Set(smoke, {.res = "assets/levels/common/fx/inv/fx_smoke"});
    Carry(Transport::scene_to_inventory, flyer, target, {.show = first}, [=, this] { Landed(item, flyer); });
    Animate(flyer, Key::scale_xy, {{FLIGHT_TIME, ITEM_SCALE, EASE_BOTH}});
  });
}

void Inventory::Landed(const std::string& item, const std::string& flyer) {
  Delete(flyer);
  // The item may have been removed since the flight began, so it is looked up again.
  if (Entry* entry = Find(item)) Arrive(*entry);
  in_the_air_.erase(flyer);
  AskToClose();
}

// Puts the bar's handlers around the item's own, which are kept in the entry for DeleteObject to
// give back. Must run once for each entry: a second call would store the wrappers as the item's
// own.
void Inventory::Bind(Entry& entry) {
  const Properties& own = Get(entry.name);
  entry.startdrag = own.event_startdrag, entry.dragdrop = own.event_dragdrop;
  entry.menter = own.event_menter, entry.mleave = own.event_mleave;
  auto zoom = [holder = entry.Holder()](double scale, Handler then) {
    return Handler([holder, scale, then = std::move(then)](const PointerEvent& event) {
      Zoom(holder, scale);
      then(event);
    });
  };
  Set(entry.name,
      {.event_menter = zoom(ITEM_SCALE_FOCUS, entry.menter),
       .event_mleave = zoom(ITEM_SCALE, entry.mleave),
       .event_startdrag = [this, item = entry.name](const PointerEvent& event) { StartDragging(item, event); },
       .event_dragdrop = [this, item = entry.name](const PointerEvent& event) { Drop(item, event); }});
}

void Inventory::StartDragging(const std::string& item, const PointerEvent& event) {
  Entry* entry = Find(item);
  if (!entry) return;
  dragging_ = item;
  ShowCursor(CURSOR_NULL);
  Set(item, {.input = false});
  Carry(Transport::inventory_to_cursor, entry->Holder(), entry->SubHub(), {}, [item] { Set(item, {.input = true}); });
  // A copy, because the handler may remove the item, and the entry with its handlers would be
  // destroyed during the call.
  Handler own = entry->startdrag;
  own(event);
}

void Inventory::Drop(const std::string& item, const PointerEvent& event) {
  Entry* entry = Find(item);
  if (!entry || in_the_air_.contains(item)) return;
  StopCarry(entry->Holder());
  Set(item, {.input = false});
  Handler own = entry->dragdrop;
  own(event);  // may use the item up
  ShowCursor(CURSOR_DEFAULT);
  // If the handler has used the item up or emptied the hand, nothing is left to fly back.
  if (std::exchange(dragging_, "") != item) return;
  // The handler may have added or removed items, so the old pointer no longer holds.
  entry = Find(item);
  if (!entry) return;
  // Until the item is back in its slot, this entry makes Drop ignore it.
  in_the_air_.insert(item);
  Carry(Transport::cursor_to_inventory, entry->Holder(), entry->SubHub(), {.scale = ITEM_SCALE}, [this, item] {
    Set(item, {.input = true});
    in_the_air_.erase(item);
    Close();
  });
}
