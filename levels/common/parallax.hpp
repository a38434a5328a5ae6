// What follows the pointer: the layers of a picture, the near ones further than the far ones, and eyes.
#pragma once
#include <string>
#include <vector>

#include "platform/scene/scene.hpp"

struct ParallaxLayer {
  std::string object;
  Point start;
  double depth;
  double shift = 0;  // to the right, on a narrow screen
};

// One step, from the caller's timer. `lean` starts at 0 0, and the answer is the next step's.
Point AnimForCur(const std::vector<ParallaxLayer>& layers, Point lean, double factor_x);

// How far an eye has turned that looks at the pointer. It rests at `rest` on the screen, and turns between two corners.
Point Look(Point rest, Point upper_left, Point lower_right);
