// Inside the screen: what a living picture looks like at one moment.
#pragma once
#include <vector>

#include "platform/scene/object.hpp"

struct Knot {
  Point at, on_picture;  // in the object's coordinates; from 0 to 1
  double light = 1, alp = 1;
};
struct Net {
  int columns;
  std::vector<Knot> knots;  // row by row
};
std::vector<Net> NetsOf(const Life& life, Size picture, double seconds);  // back to front
std::vector<Pose> MotesOf(const Life& life, Size picture, const Rect& area, double seconds);
