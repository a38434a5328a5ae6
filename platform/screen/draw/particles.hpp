// Inside the screen: the particles that an emitter shows now.
#pragma once
#include <vector>

#include "platform/scene/object.hpp"

struct Particle {
  Picture* picture;
  Pose pose;  // in the emitter's coordinates
  bool glows;
};
std::vector<Particle> ParticlesOf(Object& emitter);
