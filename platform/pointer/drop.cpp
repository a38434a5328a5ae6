// What a drop hits.
#include "platform/pointer/pointer.hpp"
#include "platform/scene/object.hpp"

namespace {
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
  Rect a = Around(ScreenTransform(*dropped), OwnArea(*dropped)), b = Around(ScreenTransform(*place), OwnArea(*place));
  return a.x <= b.x + b.w && b.x <= a.x + a.w && a.y <= b.y + b.h && b.y <= a.y + a.h;
}
