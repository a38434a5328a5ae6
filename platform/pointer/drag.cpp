// Taking an object in hand, moving it, dropping it, and what a drop hits.
#include "platform/pointer/drag.hpp"

#include <utility>

#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"
#include "platform/time/timeline.hpp"

namespace {
struct Dragged {
  std::string name;
  Point grip;        // from the pointer to the object's origin, on the screen
  Point began;       // the origin's place on the screen when the drag began
  Point put;         // where the drag last put it, in its parent's coordinates
  int placed = 0;    // how often its position had been set by then
  bool real = false;  // with the button held
};

Dragged in_hand;
bool button_held = false, scripted_drags = true;
int drags_started = 0;
std::string hovered;  // by what is dragged
std::function<void()> next_release;

void Tell(const std::string& name, Handler Properties::*handler) {
  Object* object = FindQuietly(name);
  if (!object) return;
  Handler call = object->properties.*handler;
  Point at = PointerPosition();
  call({name, at.x, at.y});
}

Point ScreenPlace(Object& object) { return ScreenTransform(object)({}); }

void PutAt(Object& object, Point on_screen) {
  Point at = object.parent ? ScreenTransform(*object.parent).Inverse()(on_screen) : on_screen;
  Set(object.name, {.pos_x = at.x, .pos_y = at.y});
}

void Begin(std::string_view name, bool from_press) {
  Object* object = Find(name);
  if (!object) return;
  ++drags_started;
  bool again = in_hand.name == name;
  Point began = again ? in_hand.began : ScreenPlace(*object), pointer = ScreenPointer();
  in_hand = {.name = std::string(name), .grip = {}, .began = began, .put = {}, .real = button_held};
  if (from_press) in_hand.grip = {began.x - pointer.x, began.y - pointer.y};
  Tell(in_hand.name, &Properties::event_startdrag);
  MoveDragged();
}

bool MovedByGame(Object& object, int placed) { return IsMoving(object) || object.placed != placed; }

void PutBack(const Dragged& dragged, bool carried) {
  Object* object = FindQuietly(dragged.name);
  if (object && !carried && !MovedByGame(*object, dragged.placed)) PutAt(*object, dragged.began);
}

void Drop() {
  Dragged dropped = in_hand;
  int before = drags_started;
  bool carried = CarriedToPointer(dropped.name);
  Tell(dropped.name, &Properties::event_dragdrop);
  if (drags_started != before) return;  // the handler took it, or something else, in hand again
  in_hand = {};
  hovered = "";
  PutBack(dropped, carried);
}
}  // namespace

void StartDrag(std::string_view name) {
  if (scripted_drags) Begin(name, false);
}
void DragFromPress(std::string_view name) { Begin(name, true); }
void SetScriptedDrags(bool allowed) { scripted_drags = allowed; }

void EndDrag() {
  Dragged ended = std::exchange(in_hand, {});
  hovered = "";
  PutBack(ended, CarriedToPointer(ended.name));
}

std::string DraggedObject() { return in_hand.name; }
bool DragIsReal() { return in_hand.real; }
bool DragUnderWay() { return !in_hand.name.empty(); }
void OnNextRelease(std::function<void()> callback) { next_release = std::move(callback); }

void HoldButton(bool held) { button_held = held; }

void MoveDragged() {
  UpdateCarries();
  if (!DragUnderWay()) return;
  Object* object = FindQuietly(in_hand.name);
  if (!object) {
    in_hand = {};
    return;
  }
  if (CarriedToPointer(in_hand.name)) return;
  Point pointer = ScreenPointer(), before = in_hand.put;
  PutAt(*object, {pointer.x + in_hand.grip.x, pointer.y + in_hand.grip.y});
  in_hand.put = {object->properties.pos_x, object->properties.pos_y};
  in_hand.placed = object->placed;
  if (!(in_hand.put == before)) Tell(in_hand.name, &Properties::event_drag);
}

void HoverWhileDragging(const std::string& reached) {
  if (reached == hovered) return;
  hovered = reached;
  if (!reached.empty()) Tell(reached, &Properties::event_menter_drag);
}

bool DropByPress() {
  if (!DragUnderWay()) return false;
  if (!StillOnTheWay(in_hand.name)) Drop();
  return true;
}

void DropByRelease() {
  if (!DragUnderWay() || !in_hand.real) return;
  // A short click picks an item up: released before it has reached the pointer, it stays there until the next press.
  if (StillOnTheWay(in_hand.name)) in_hand.real = false;
  else Drop();
}

void RunNextRelease() {
  if (auto callback = std::exchange(next_release, {})) callback();
}

bool IsInHand(const Object& object) {
  return (DragUnderWay() && object.name == in_hand.name) || (object.parent && object.parent->name == "zv_interface_transporter");
}

void ForgetDrag() {
  in_hand = {};
  hovered = "";
  next_release = {};
  ForgetCarries();
}

namespace {
Rect AreaOnScreen(Object& object) {
  Rect own = OwnArea(object);
  Transform t = ScreenTransform(object);
  double left = 1e30, top = 1e30, right = -1e30, bottom = -1e30;
  for (double x : {own.x, own.x + own.w})
    for (double y : {own.y, own.y + own.h}) {
      Point p = t({x, y});
      left = std::min(left, p.x), right = std::max(right, p.x);
      top = std::min(top, p.y), bottom = std::max(bottom, p.y);
    }
  return {left, top, right - left, bottom - top};
}

bool CanTakeDrop(Object& target) {
  if (!target.properties.visible && !target.properties.inputhidden) return false;
  for (Object* above = target.parent; above; above = above->parent) {
    if (above->name == "zv_level") return true;
    if (!above->properties.visible || !above->properties.input) return false;
  }
  return false;
}
}  // namespace

bool DropTest(std::string_view object, std::string_view target, std::string_view holder) {
  Object *dropped = Find(object), *place = Find(target);
  if (!dropped || !place || !CanTakeDrop(*place)) return false;
  if (!holder.empty() && !IsBelow(target, holder)) return false;
  Rect a = AreaOnScreen(*dropped), b = AreaOnScreen(*place);
  return a.x <= b.x + b.w && b.x <= a.x + a.w && a.y <= b.y + b.h && b.y <= a.y + a.h;
}
