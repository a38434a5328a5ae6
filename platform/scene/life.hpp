// Inside the engine: how a picture lives by itself. Only its drawing changes, never a property.
#pragma once
#include "platform/scene/scene.hpp"

// What <life> in a scene file says; shared/elements.xml tells what each number means to each motion.
struct Life {
  enum Motion { still, sway, drift, lap, flicker, ripple, motes } motion = still;
  enum Edge { top, bottom, left, right } fixed = top;
  double amount = 0, period = 1, phase = 0, waves = 0, fade = 0, count = 0, size = 0, spin = 0;
  Point by;
};
