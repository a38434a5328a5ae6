// Which object the pointer reaches, and what it is told.
#include "platform/pointer/pointer.hpp"

#include <cmath>
#include <utility>

#include "platform/data/log.hpp"
#include "platform/data/message.hpp"
#include "platform/pointer/drag.hpp"
#include "platform/run/engine.hpp"
#include "platform/scene/object.hpp"

namespace {
struct Hovered {
  std::string name;
  Handler leave;  // also runs for an object that was deleted meanwhile
};

Point place{512, 384};  // on the screen, in field units
bool over_window = false;  // between touches and outside the window nothing is hovered
Hovered hovered;
std::string pressed, focused;

PointerEvent EventFor(std::string_view name) {
  Point at = PointerPosition();
  return {std::string(name), at.x, at.y};
}

void Call(std::string_view name, Handler Properties::*handler) {
  Object* object = FindQuietly(name);
  if (!object) return;
  Handler call = object->properties.*handler;  // it may replace itself or delete the object
  call(EventFor(name));
}

bool InCrop(const Properties& p, Point at) { return !p.croprect_init || Rect{p.croprect_x, p.croprect_y, p.croprect_w, p.croprect_h}.Contains(at); }

bool TakesPointer(Object& object, Point at) {
  auto& p = object.properties;
  if (object.kind == Kind::pfx || object.kind == Kind::timer || !OwnArea(object).Contains(at)) return false;
  if (p.inputrect_init || object.kind != Kind::spr || !PictureOf(object)) return true;
  Size size = object.picture->size;
  return PictureCovers(*object.picture, at.x - p.drawoff_x + size.w / 2, at.y - p.drawoff_y + size.h / 2);
}

// Front-most first: the children from the last to the first, then the object itself.
Object* ReachedBelow(Object& object, Point at_parent) {
  Refresh(object);
  auto& p = object.properties;
  if (!p.input || (!p.visible && !p.inputhidden) || IsInHand(object)) return nullptr;
  Transform local = LocalTransform(object);
  if (local.a * local.d - local.b * local.c == 0) return nullptr;
  Point at = local.Inverse()(at_parent);
  if (!InCrop(p, at)) return nullptr;
  if (p.visible)
    for (size_t i = object.children.size(); i-- > 0;)
      if (Object* reached = ReachedBelow(*object.children[i], at)) return reached;
  return TakesPointer(object, at) ? &object : nullptr;
}

void TestHover() {
  std::string reached = over_window ? ReachedObject(place) : "";
  if (DragUnderWay()) return HoverWhileDragging(reached);
  if (reached == hovered.name) {
    if (Object* object = FindQuietly(reached)) hovered.leave = object->properties.event_mleave;
    return;
  }
  Hovered left = std::exchange(hovered, {reached, {}});
  Object* still_there = FindQuietly(left.name);
  Handler leave = still_there ? still_there->properties.event_mleave : left.leave;
  if (!left.name.empty()) leave(EventFor(left.name));
  if (hovered.name != reached) return;
  Call(reached, &Properties::event_menter);
  if (Object* object = FindQuietly(reached)) hovered.leave = object->properties.event_mleave;
}
}  // namespace

Point ScreenPointer() { return place; }

Point PointerPosition() {
  Object* level = FindQuietly("zv_level_internal");
  return level ? LocalTransform(*level).Inverse()(place) : place;
}

std::string ReachedObject(Point at) {
  Object* root = FindQuietly("zv_application");
  Object* reached = root ? ReachedBelow(*root, at) : nullptr;
  return reached ? reached->name : "";
}

void PointerMove(Point to, bool touch) {
  place = to;
  over_window = over_window || !touch;
  MoveDragged();
  TestHover();
}

void PointerPress(Point at, bool) {
  PointerMove(at);  // a finger comes down anywhere, and what is in hand comes along
  if (DropByPress()) return;
  std::string name = ReachedObject(place);
  pressed = name;
  HoldButton(true);
  Object* object = FindQuietly(name);
  if (!object) return;
  FocusTextField(object->kind == Kind::ted ? name : "");
  Call(name, &Properties::event_mdown);
  if (Object* still_there = FindQuietly(name); still_there && still_there->properties.drag && !DragUnderWay()) DragFromPress(name);
}

void PointerRelease(Point at, bool touch) {
  place = at;
  HoldButton(false);
  DropByRelease();
  if (std::string name = std::exchange(pressed, ""); !name.empty() && ReachedObject(place) == name) Call(name, &Properties::event_mup);
  RunNextRelease();
  if (touch) PointerLeave();
}

void PointerLeave() {
  over_window = false;
  TestHover();
}

void UpdatePointer() {
  MoveDragged();
  TestHover();
}

void ForgetPointer() {
  hovered = {};
  pressed = focused = "";
  ForgetDrag();
}

void FocusTextField(std::string_view field) { focused = field; }
std::string FocusedTextField() { return Exists(focused, Kind::ted) ? focused : ""; }

namespace {
size_t Characters(std::string_view text) {
  size_t count = 0;
  for (unsigned char c : text) count += (c & 0xC0) != 0x80;
  return count;
}
}  // namespace

void TypeText(std::string_view text) {
  std::string field = FocusedTextField();
  if (field.empty()) return;
  std::string typed = Get(field).text;
  size_t most = static_cast<size_t>(Get(field).maxlength);
  for (size_t i = 0; i < text.size();) {
    size_t length = 1;
    while (i + length < text.size() && (static_cast<unsigned char>(text[i + length]) & 0xC0) == 0x80) ++length;
    bool control = static_cast<unsigned char>(text[i]) < 32 || text[i] == 127;
    if (!control && (most == 0 || Characters(typed) < most)) typed += text.substr(i, length);
    i += length;
  }
  Set(field, {.text = typed});
}

void KeyPress(int code) {
  constexpr int BACKSPACE = 8, ENTER = 13, PAUSE = 19, ALT = 18, F1 = 112, F12 = 123;
  std::string field = FocusedTextField();
  if (!field.empty()) {
    if (code == BACKSPACE) {
      std::string typed = Get(field).text;
      while (!typed.empty() && (static_cast<unsigned char>(typed.back()) & 0xC0) == 0x80) typed.pop_back();
      if (!typed.empty()) typed.pop_back();
      Set(field, {.text = typed});
    }
    if (code == ENTER) Call(field, &Properties::trg_enter);
    if (code != PAUSE && code != ALT && (code < F1 || code > F12)) return;
  }
  if (!IsCheatBuild()) return;
  Send("Event_Level_CheatKeyPressed", {{"key", code}});
  Send("Event_Cheater_KeyPressed", {{"key", code}});
}
