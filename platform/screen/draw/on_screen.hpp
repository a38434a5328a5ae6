// Inside the screen: a shape's places and colours in the window's terms, the same for graphics card and canvas.
#pragma once
#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/screen/draw/display_list.hpp"
#include "platform/screen/view.hpp"

inline Uint8 Byte(double share) { return Uint8(std::lround(std::clamp(share, 0.0, 1.0) * 255)); }

// A light has its strength in its colour: its opacity would darken what lies behind.
inline SDL_Color ColourAt(const Shape& shape, const Corner& corner) {
  double light = corner.light, alp = shape.tint.a * corner.alp;
  if (shape.blend == Blend::lights) light *= std::exchange(alp, 0);
  return {Byte(shape.tint.r * light), Byte(shape.tint.g * light), Byte(shape.tint.b * light), Byte(alp)};
}

inline SDL_FPoint Pixel(const View& view, double x, double y) {
  Point pixel = view.ToPixels(x, y);
  return {float(pixel.x), float(pixel.y)};
}

inline SDL_Rect Pixels(const View& view, const Rect& part) {
  SDL_FPoint from = Pixel(view, part.x, part.y), to = Pixel(view, part.x + part.w, part.y + part.h);
  int left = int(std::lround(from.x)), top = int(std::lround(from.y));
  return {left, top, int(std::lround(to.x)) - left, int(std::lround(to.y)) - top};
}

// What brings a text onto whole pixels; halves all go one way.
inline SDL_FPoint Nudge(const View& view, const DisplayList& list, const Shape& shape) {
  if (!shape.crisp) return {0, 0};
  SDL_FPoint at = Pixel(view, list.corners[shape.first_corner].x, list.corners[shape.first_corner].y);
  return {std::floor(at.x + 0.51f) - at.x, std::floor(at.y + 0.51f) - at.y};
}
