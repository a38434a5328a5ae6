// Inside the engine: what a film's picture does by itself, so that no keys need to tell it.
#pragma once
#include <vector>

#include "platform/scene/object.hpp"

struct Habits {
  std::vector<double> speaks{};  // seconds: from, to, from, to ...
  bool blinks = false;
  double flickers = 0;  // how much of its light it loses at most, 0 to 1
  double steps = 0;     // how far it walks while it goes through its poses
  double beats = 0;     // seconds from its first pose to its last, and as many back
  double runs = 0;      // seconds from footfall to footfall of whoever comes toward us
  int rhythm = 0;       // another one for each picture of a film, so that no two fall into step
};
// `seconds` are the film's, `since` counts from where the picture appears, `way` from where its first key has it.
Pose WithHabits(const Habits& habits, Pose pose, double seconds, double since, double way);
