// Inside the screen: lays one row of pixels from a picture over the canvas, eight at a time.
#pragma once
#include <array>
#include <cstdint>

#include "platform/screen/draw/display_list.hpp"

inline constexpr int SPAN_SLACK = 8;  // so many pixels may be touched behind a row of the canvas, and behind a picture

// What changes evenly over a triangle: the place on the picture in pixels, and the tint from 0 to 1.
enum { ON_X, ON_Y, RED, GREEN, BLUE, OPACITY };
using Shade = std::array<float, 6>;

struct Source {
  const uint32_t* pixels;  // RGBA, with a border of one pixel that counts in their places
  int width, height;       // with it
  Blend blend;
};

bool CanLaySpans();  // an x86 processor needs the wide instructions for it
void LaySpan(uint32_t* to, int count, const Source& source, const Shade& first, const Shade& step);
void MixSpan(uint32_t* to, const uint32_t* from, int count, float share);  // `count` in eights
void ShowSpan(void* to, const uint32_t* from, int count);                  // in the order of colours that windows have
