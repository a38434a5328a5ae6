// Where objects are: in their parents, in other objects, on the field.
#include <algorithm>
#include <cmath>

#include "platform/scene/object.hpp"
#include "platform/time/clip_file.hpp"

Transform Transform::operator*(const Transform& in) const {
  return {a * in.a + c * in.b, b * in.a + d * in.b,     a * in.c + c * in.d,
          b * in.c + d * in.d, a * in.e + c * in.f + e, b * in.e + d * in.f + f};
}

Transform Transform::Inverse() const {
  double area = a * d - b * c;
  if (area == 0) return {0, 0, 0, 0, 0, 0};
  Transform t{d / area, -b / area, -c / area, a / area, 0, 0};
  t.e = -(t.a * e + t.c * f);
  t.f = -(t.b * e + t.d * f);
  return t;
}

Rect Around(const Transform& t, const Rect& r) {
  Point a = t({r.x, r.y}), b = t({r.x + r.w, r.y}), c = t({r.x, r.y + r.h}), d = t({r.x + r.w, r.y + r.h});
  auto [left, right] = std::minmax({a.x, b.x, c.x, d.x});
  auto [top, bottom] = std::minmax({a.y, b.y, c.y, d.y});
  return {left, top, right - left, bottom - top};
}

Transform PlacedBy(const Pose& pose) {
  double cos = 1, sin = 0;
  if (pose.ang != 0) cos = std::cos(pose.ang), sin = std::sin(pose.ang);
  return {pose.scale_x * cos, -pose.scale_x * sin, pose.scale_y * sin, pose.scale_y * cos, pose.x, pose.y};
}

namespace {
std::optional<Pose> FollowedPose(Object& object) {
  if (object.properties.anim_tag.empty() || !object.parent) return {};
  return TrackPose(*object.parent, object.properties.anim_tag);
}
}  // namespace

Transform LocalTransform(Object& object) {
  Refresh(object);
  auto& p = object.properties;
  Transform own = PlacedBy({p.pos_x, p.pos_y, p.ang, p.scale_x, p.scale_y});
  if (auto pose = FollowedPose(object)) return PlacedBy(*pose) * own;
  return own;
}

double TrackOpacity(Object& object) {
  auto pose = FollowedPose(object);
  return pose ? pose->alp : 1;
}

Transform FieldTransform(Object& object) {
  Transform t;
  for (Object* holder = &object; holder; holder = holder->parent)
    if (holder->name != "zv_level_internal") t = LocalTransform(*holder) * t;
  return t;
}

Transform ScreenTransform(Object& object) {
  Transform t = LocalTransform(object);
  for (Object* above = object.parent; above; above = above->parent) t = LocalTransform(*above) * t;
  return t;
}

Point PositionIn(std::string_view name, std::string_view other) { return PositionIn(name, Point(), other); }

Point PositionIn(std::string_view name, Point at, std::string_view other) {
  Object *from = Find(name), *to = Find(other);
  if (!from) return {};
  return to ? ScreenTransform(*to).Inverse()(ScreenTransform(*from)(at)) : FieldTransform(*from)(at);
}

Point PositionOnField(std::string_view name) {
  Object* object = Find(name);
  return object ? FieldTransform(*object)({}) : Point();
}

void AttachInPlace(std::string_view child, std::string_view parent) {
  Object *object = Find(child), *holder = Find(parent);
  if (!object || !holder) return;
  Transform t = ScreenTransform(*holder).Inverse() * ScreenTransform(*object);
  const Properties& own = object->properties;
  double scale_x = std::copysign(std::hypot(t.a, t.b), own.scale_x),
         scale_y = std::copysign(std::hypot(t.c, t.d), own.scale_y);
  AttachObject(*object, holder);
  Set(child, {.pos_x = t.e, .pos_y = t.f, .scale_x = scale_x, .scale_y = scale_y});
}

Size DrawSize(std::string_view name) {
  Object* object = Find(name);
  return object ? NaturalSize(*object) : Size();
}

void SetGridPoint(std::string_view grid, int index, double x, double y) {
  Object* object = Find(grid);
  if (object && index >= 0 && index < static_cast<int>(object->grid.size())) object->grid[index] = {x, y};
}
