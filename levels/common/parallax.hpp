// Layers of a picture that follow the pointer, the near ones further than the far ones.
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
