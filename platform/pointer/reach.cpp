// Which object the pointer reaches.
#include "platform/pointer/drag.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"
#include "platform/scene/object.hpp"

namespace {
bool InCrop(const Properties& p, Point at) {
  return !p.croprect_init || Rect{p.croprect_x, p.croprect_y, p.croprect_w, p.croprect_h}.Contains(at);
}

// Through the ring of a key, beside the shaft of an anchor: the picture lies close by on both sides.
bool IsInGap(Object& object, Point at) {
  constexpr double REACH = 24, STEP = 2;
  auto is_near = [&](double x, double y) {
    for (double far = STEP; far <= REACH; far += STEP)
      if (IsSolidAt(object, {at.x + far * x, at.y + far * y})) return true;
    return false;
  };
  for (auto [x, y] : {Point{1, 0}, Point{0, 1}, Point{0.7, 0.7}, Point{0.7, -0.7}})
    if (is_near(x, y) && is_near(-x, -y)) return true;
  return false;
}

bool TakesPointer(Object& object, Point at) {
  auto& p = object.properties;
  return OwnArea(object).Contains(at) &&
         (p.inputrect_init || IsSolidAt(object, at) || (p.inputgaps && IsInGap(object, at)));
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
}  // namespace

std::string ReachedObject(Point at) {
  double width = FieldWidth();
  if (!Rect{512 - width / 2, 0, width, 768}.Contains(at)) return "";  // blockers end where the field does
  Object* root = FindQuietly("zv_application");
  Object* reached = root ? ReachedBelow(*root, at) : nullptr;
  return reached ? reached->name : "";
}
