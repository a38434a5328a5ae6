// Taking an object in hand, moving it, dropping it.
#include "platform/pointer/drag.hpp"

#include <optional>
#include <utility>

#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"

namespace {
struct Dragged {
  std::string name;
  uint64_t created = 0;      // tells it from a later object of the same name
  Point grip;                // from the pointer to the object's origin, on the screen
  Point began;               // the origin's place on the field when the drag began
  Rect home;                 // the area, on the screen, from which it was taken
  std::optional<Point> put;  // where the hand last put it, in its parent's coordinates
  bool real = false;         // with the button held
  bool stays = false;        // where it is dropped: the game has moved it, or a carry
  bool starting = true;      // its start handler runs
};

Dragged in_hand;
bool button_held = false, scripted_drags = true;
int drags_started = 0;
std::string hovered;  // by what is dragged
std::function<void()> next_release;

Object* InHand() {
  Object* object = FindQuietly(in_hand.name);
  return object && object->created == in_hand.created ? object : nullptr;
}

void PutAt(Object& object, Point in_parent) { Set(object.name, {.pos_x = in_parent.x, .pos_y = in_parent.y}); }

// Answers whether it had to be moved. What a handler made of its place stands until the hand moves on.
bool PutOnPointer(Object& object) {
  Point pointer = ScreenPointer(), at{pointer.x + in_hand.grip.x, pointer.y + in_hand.grip.y};
  if (object.parent) at = ScreenTransform(*object.parent).Inverse()(at);
  if (std::exchange(in_hand.put, at) == at) return false;
  PutAt(object, at);
  return true;
}

// One of the two handlers that may keep the object from going back.
void TellDragged(Handler Properties::*handler) {
  Object* object = InHand();
  if (!object) return;
  int placed = object->placed, drag = drags_started;
  Tell(object->name, handler);
  if (drags_started != drag) return;
  if (Object* still_there = InHand()) in_hand.stays |= still_there->placed != placed;
}

void Begin(std::string_view name, bool from_press) {
  Object* object = Find(name);
  if (!object) return;
  bool again = object == InHand();
  if (again && in_hand.starting) return;
  if (!again) EndDrag();
  ++drags_started;
  Point began = again ? in_hand.began : FieldTransform(*object)({});
  Rect home = again ? in_hand.home : Around(ScreenTransform(*object), OwnArea(*object));
  in_hand = {.name = object->name,
             .created = object->created,
             .grip = {},
             .began = began,
             .home = home,
             .put = {},
             .real = button_held};
  if (from_press) {
    Point at = ScreenTransform(*object)({}), pointer = ScreenPointer();
    in_hand.grip = {at.x - pointer.x, at.y - pointer.y};
  }
  Tell(in_hand.name, &Properties::event_startdrag);
  in_hand.starting = false;
  object = InHand();
  if (object && !CarriedToPointer(in_hand.name)) PutOnPointer(*object);
}

// A short click where it lies only takes it up.
bool IsBeingTakenUp() { return StillOnTheWay(in_hand.name) && in_hand.home.Contains(ScreenPointer()); }

void Drop() {
  HurryToPointer(in_hand.name);
  int before = drags_started;
  in_hand.stays |= CarriedToPointer(in_hand.name);
  Announce(ReachedObject(ScreenPointer()), true);
  TellDragged(&Properties::event_dragdrop);
  if (drags_started == before) EndDrag();  // else the handler took it, or something else, in hand again
}
}  // namespace

void StartDrag(std::string_view name) {
  if (scripted_drags) Begin(name, false);
}
void DragFromPress(std::string_view name) { Begin(name, true); }
void SetScriptedDrags(bool allowed) { scripted_drags = allowed; }

void EndDrag() {
  Object* object = InHand();
  Dragged ended = std::exchange(in_hand, {});
  hovered = "";
  if (!object || ended.stays || !scripted_drags || CarriedToPointer(ended.name)) return;
  PutAt(*object, object->parent ? FieldTransform(*object->parent).Inverse()(ended.began) : ended.began);
}

std::string DraggedObject() { return InHand() ? in_hand.name : ""; }
bool DragIsReal() { return in_hand.real; }
bool DragUnderWay() { return InHand(); }
void OnNextRelease(std::function<void()> callback) { next_release = std::move(callback); }

void HoldButton(bool held) { button_held = held; }

void MoveDragged(bool by_pointer) {
  UpdateCarries();
  Object* object = InHand();
  if (!object) return;
  bool moved = !CarriedToPointer(in_hand.name) && PutOnPointer(*object);
  if (moved || by_pointer) TellDragged(&Properties::event_drag);
}

void HoverWhileDragging(const std::string& reached) {
  if (reached == hovered) return;
  hovered = reached;
  if (!reached.empty()) Tell(reached, &Properties::event_menter_drag);
}

// What stays on the pointer is taken hold of, and dropped at the release: after a click or a pull.
bool TakeHold() {
  if (!DragUnderWay()) return false;
  in_hand.real = true;
  return true;
}

void DropByRelease() {
  if (!DragUnderWay() || !in_hand.real) return;
  if (IsBeingTakenUp()) in_hand.real = false;  // it stays on the pointer until the next press
  else Drop();
}

void RunNextRelease() {
  if (auto callback = std::exchange(next_release, {}); callback && !LevelIsLoading()) callback();
}

bool IsInHand(const Object& object) {
  return object.created == in_hand.created || (object.parent && object.parent->name == "zv_interface_transporter");
}

void ForgetDrag() {
  in_hand = {};
  hovered = "";
  next_release = {};
  scripted_drags = true;
  ForgetCarries();
}
