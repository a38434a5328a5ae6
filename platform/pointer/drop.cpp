// What a drop hits.
#include <algorithm>

#include "platform/pointer/pointer.hpp"
#include "platform/scene/object.hpp"

namespace {
Rect AreaOnScreen(Object& object) {
  Rect own = OwnArea(object);
  Transform t = ScreenTransform(object);
  Point a = t({own.x, own.y}), b = t({own.x + own.w, own.y}), c = t({own.x, own.y + own.h}),
        d = t({own.x + own.w, own.y + own.h});
  auto [left, right] = std::minmax({a.x, b.x, c.x, d.x});
  auto [top, bottom] = std::minmax({a.y, b.y, c.y, d.y});
  return {left, top, right - left, bottom - top};
}

bool CanTakeDrop(Object& target) {
  if (!target.properties.visible && !target.properties.inputhidden) return false;
  bool on_level = false;
  for (Object* above = target.parent; above; above = above->parent) {
    if (!above->properties.visible || !above->properties.input) return false;
    on_level |= above->name == "zv_level";
  }
  return on_level;
}
}  // namespace

bool DropTest(std::string_view object, std::string_view target, std::string_view holder) {
  Object *dropped = Find(object), *place = Find(target);
  if (!dropped || !place || !CanTakeDrop(*place)) return false;
  if (!holder.empty() && !IsBelow(target, holder)) return false;
  Rect a = AreaOnScreen(*dropped), b = AreaOnScreen(*place);
  return a.x <= b.x + b.w && b.x <= a.x + a.w && a.y <= b.y + b.h && b.y <= a.y + a.h;
}
