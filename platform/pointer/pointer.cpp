// What the object under the pointer is told.
#include "platform/pointer/pointer.hpp"

#include <utility>

#include "platform/data/message.hpp"
#include "platform/pointer/drag.hpp"
#include "platform/run/engine.hpp"
#include "platform/scene/object.hpp"

namespace {
struct Hovered {
  std::string name;
  Handler leave;  // also runs for an object that was deleted meanwhile
};

Point place{512, 384};     // on the screen, in field units
bool over_window = false;  // between touches and outside the window nothing is hovered
Hovered hovered;
std::string pressed;

void RememberLeave() {
  if (Object* object = FindQuietly(hovered.name)) hovered.leave = object->properties.event_mleave;
}

void TestHover() {
  std::string reached = over_window ? ReachedObject(place) : "";
  if (DragUnderWay()) return HoverWhileDragging(reached);
  if (reached == hovered.name) return RememberLeave();
  RememberLeave();
  Hovered left = std::exchange(hovered, {reached, {}});
  if (!left.name.empty()) Tell(left.name, left.leave);
  if (hovered.name != reached) return;
  RememberLeave();
  Tell(reached, &Properties::event_menter);
  RememberLeave();
}
}  // namespace

void Tell(const std::string& name, const Handler& handler) {
  if (LevelIsLoading() || !Running()) return;
  Handler call = handler;  // it may replace itself or delete the object
  Point at = PointerPosition();
  call({name, at.x, at.y});
}

void Tell(const std::string& name, Handler Properties::*handler) {
  if (Object* object = FindQuietly(name)) Tell(object->name, object->properties.*handler);
}

void Announce(const std::string& reached, bool answers) {
  Send("Event_Player_Acts", {{"object", reached}, {"answers", answers}});
}

Point ScreenPointer() { return place; }

Point PointerPosition() {
  Object* level = FindQuietly("zv_level_internal");
  return level ? LocalTransform(*level).Inverse()(place) : place;
}

void PointerMove(Point to, bool touch) {
  bool moved = !(std::exchange(place, to) == to);
  over_window = over_window || !touch;
  MoveDragged(moved);
  TestHover();
}

void PointerPress(Point at) {
  PointerMove(at);  // a finger comes down anywhere, and what is in hand comes along
  if (TakeHold()) return;
  std::string name = pressed = ReachedObject(place);
  HoldButton(true);
  if (Exists(name, Kind::ted)) FocusTextField(name);
  Announce(name, static_cast<bool>(Get(name).event_mdown));
  Tell(name, &Properties::event_mdown);
  if (Object* object = FindQuietly(name); object && object->properties.drag && !DragUnderWay()) DragFromPress(name);
}

void PointerRelease(Point at, bool touch) {
  if (!(at == place)) PointerMove(at, touch);
  HoldButton(false);
  DropByRelease();
  std::string name = std::exchange(pressed, "");
  if (!name.empty() && ReachedObject(place) == name) Tell(name, &Properties::event_mup);
  RunNextRelease();
  if (touch) PointerLeave();
}

void PointerLeave() {
  over_window = false;
  TestHover();
}

void UpdatePointer() {
  MoveDragged(false);
  TestHover();
}

void ForgetPointer() {
  hovered = {};
  pressed = "";
  FocusTextField("");
  ForgetDrag();
}
