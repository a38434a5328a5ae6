// Which object the pointer reaches, and whether a drop hits one.
#include <algorithm>
#include <cmath>

#include "platform/pointer/drag.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"
#include "platform/scene/object.hpp"

namespace {
constexpr std::string_view SCREEN = "zv_application";

bool IsThere(const Properties& p) { return p.visible || p.inputhidden; }

// It is on the screen, and all that holds it is visible and has input on.
bool IsHeldOpen(const Object& object) {
  const Object* top = &object;
  while (top->parent && top->parent->properties.visible && top->parent->properties.input) top = top->parent;
  return top->name == SCREEN;
}

bool TakesDrops(const Object& place) { return IsThere(place.properties) && IsHeldOpen(place); }
Rect AreaOnScreen(Object& object) { return Around(ScreenTransform(object), OwnArea(object)); }

bool InCrop(const Properties& p, Point at) {
  return !p.croprect_init || Rect{p.croprect_x, p.croprect_y, p.croprect_w, p.croprect_h}.Contains(at);
}

constexpr double HAIR = 8;

// A hair's breadth beside a key, or through its ring: the picture lies close by on both sides.
bool IsInGap(Object& object, Point at) {
  constexpr double REACH = 24, STEP = 2;
  auto distance = [&](double x, double y) {
    for (double far = STEP; far <= REACH; far += STEP)
      if (IsSolidAt(object, {at.x + far * x, at.y + far * y})) return far;
    return HUGE_VAL;
  };
  for (auto [x, y] : {Point{1, 0}, Point{0, 1}, Point{0.7, 0.7}, Point{0.7, -0.7}}) {
    auto [near, far] = std::minmax({distance(x, y), distance(-x, -y)});
    if (near <= HAIR || far <= REACH) return true;
  }
  return false;
}

bool TakesPointer(Object& object, Point at) {
  auto& p = object.properties;
  Rect area = OwnArea(object);
  if (p.inputgaps) area = {area.x - HAIR, area.y - HAIR, area.w + 2 * HAIR, area.h + 2 * HAIR};
  return area.Contains(at) && (p.inputrect_init || IsSolidAt(object, at) || (p.inputgaps && IsInGap(object, at)));
}

// Front-most first: the children from the last to the first, then the object itself.
Object* ReachedBelow(Object& object, Point at_parent) {
  Refresh(object);
  auto& p = object.properties;
  if (!p.input || !IsThere(p) || IsInHand(object)) return nullptr;
  Transform local = LocalTransform(object);
  if (local.a * local.d - local.b * local.c == 0) return nullptr;
  Point at = local.Inverse()(at_parent);
  if (!InCrop(p, at)) return nullptr;
  if (p.visible)
    for (size_t i = object.children.size(); i-- > 0;)
      if (Object* reached = ReachedBelow(*object.children[i], at)) return reached;
  return TakesPointer(object, at) ? &object : nullptr;
}
}  // namespace

std::string ReachedObject(Point at) {
  double width = FieldWidth();
  if (!Rect{512 - width / 2, 0, width, 768}.Contains(at)) return "";  // blockers end where the field does
  Object* root = FindQuietly(SCREEN);
  Object* reached = root ? ReachedBelow(*root, at) : nullptr;
  return reached ? reached->name : "";
}

bool TakesInput(std::string_view name) {
  Object* object = FindQuietly(name);
  return object && object->properties.input && IsThere(object->properties) && IsHeldOpen(*object);
}

std::optional<Point> ReachablePoint(std::string_view name) {
  Object* object = FindQuietly(name);
  if (!object || !TakesInput(name)) return {};
  constexpr int NET = 16;
  const Rect area = OwnArea(*object);
  const Transform on_screen = ScreenTransform(*object);
  auto knot = [&](int i, int j) {
    return Point{area.x + area.w * (0.5 + i * 0.98 / NET), area.y + area.h * (0.5 + j * 0.98 / NET)};
  };
  auto is_free = [&](int i, int j) { return ReachedObject(on_screen(knot(i, j))) == object->name; };
  std::optional<Point> at_the_edge;
  for (int ring = 0; ring <= NET / 2; ++ring)
    for (int i = -ring; i <= ring; ++i)
      for (int j = -ring; j <= ring; ++j) {
        if (std::max(std::abs(i), std::abs(j)) != ring || !is_free(i, j)) continue;
        bool well_inside = is_free(i - 1, j) && is_free(i + 1, j) && is_free(i, j - 1) && is_free(i, j + 1);
        if (ring == 0 || well_inside) return knot(i, j);
        if (!at_the_edge) at_the_edge = knot(i, j);
      }
  return at_the_edge;
}

bool PointerIsOver(std::string_view target) {
  Object* place = Find(target);
  return place && TakesDrops(*place) && AreaOnScreen(*place).Contains(ScreenPointer());
}

bool DropTest(std::string_view object, std::string_view target, std::string_view holder) {
  Object *dropped = Find(object), *place = Find(target);
  if (!dropped || !place || !TakesDrops(*place)) return false;
  if (!holder.empty() && !IsBelow(target, holder)) return false;
  Rect a = AreaOnScreen(*dropped), b = AreaOnScreen(*place);
  return a.x <= b.x + b.w && b.x <= a.x + a.w && a.y <= b.y + b.h && b.y <= a.y + a.h;
}
