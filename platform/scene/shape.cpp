// How large objects are and where they take the pointer.
#include <algorithm>

#include "platform/scene/object.hpp"
#include "platform/screen/text.hpp"
#include "platform/time/clip_file.hpp"

namespace {
// Around points that a transform has turned.
struct Bounds {
  double left = 1e30, top = 1e30, right = -1e30, bottom = -1e30;
  void Add(Point p) {
    left = std::min(left, p.x), right = std::max(right, p.x);
    top = std::min(top, p.y), bottom = std::max(bottom, p.y);
  }
  Rect Area() const { return left > right ? Rect() : Rect{left, top, right - left, bottom - top}; }
};

Rect Centred(Size size, const Properties& p) {
  return {p.drawoff_x - size.w / 2, p.drawoff_y - size.h / 2, size.w, size.h};
}

Rect TextArea(Object& object) {
  auto& p = object.properties;
  const TextLayout& text = LayOutText(p, object.kind == Kind::ted);
  return {p.drawoff_x + text.left, p.drawoff_y - text.size.h / 2, text.size.w, text.size.h};
}

Rect GridArea(Object& object) {
  Bounds bounds;
  for (auto& point : object.grid) bounds.Add(point);
  return bounds.Area();
}

Rect ClipArea(Object& object) {
  if (object.kind == Kind::vid) return Centred(MediaSize(object), object.properties);
  Bounds bounds;
  for (auto& shown : ShownPictures(object)) {
    Transform t = PlacedBy(shown.pose);
    for (double x : {-0.5, 0.5})
      for (double y : {-0.5, 0.5}) bounds.Add(t({x * shown.picture->size.w, y * shown.picture->size.h}));
  }
  Rect area = bounds.Area();
  return {area.x + object.properties.drawoff_x, area.y + object.properties.drawoff_y, area.w, area.h};
}
}  // namespace

Picture* PictureOf(Object& object) {
  if (object.picture_res != object.properties.res) {
    object.picture_res = object.properties.res;
    object.picture = FindPicture(object.picture_res);
  }
  return object.picture;
}

Size NaturalSize(Object& object) {
  Refresh(object);
  switch (object.kind) {
    case Kind::spr:
      return PictureOf(object) ? object.picture->size : Size();
    case Kind::txt:
    case Kind::ted:
      return LayOutText(object.properties, object.kind == Kind::ted).size;
    case Kind::anim:
    case Kind::vid:
    case Kind::grd: {
      Rect area = object.kind == Kind::grd ? GridArea(object) : ClipArea(object);
      return {area.w, area.h};
    }
    default:
      return {};
  }
}

bool IsSolidAt(Object& object, Point own) {
  if (object.kind != Kind::spr || !PictureOf(object)) return true;
  auto& p = object.properties;
  Size size = object.picture->size;
  return PictureCovers(*object.picture, own.x - p.drawoff_x + size.w / 2, own.y - p.drawoff_y + size.h / 2);
}

Rect OwnArea(Object& object) {
  Refresh(object);
  auto& p = object.properties;
  if (object.kind == Kind::pfx || object.kind == Kind::timer) return {};
  if (p.inputrect_init) return {p.inputrect_x, p.inputrect_y, p.inputrect_w, p.inputrect_h};
  switch (object.kind) {
    case Kind::spr:
      return Centred(NaturalSize(object), p);
    case Kind::txt:
    case Kind::ted:
      return TextArea(object);
    case Kind::anim:
    case Kind::vid:
      return ClipArea(object);
    case Kind::grd:
      return GridArea(object);
    default:
      return {};
  }
}
