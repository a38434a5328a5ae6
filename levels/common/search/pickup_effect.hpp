// What the player sees when something is collected: it fades away in sparks.
#pragma once
#include <string>

#include "platform/time/animate.hpp"

// The object itself stays, without input, until `end` removes it.
void PlayEffectHO(std::string object, Callback end = {}, double time = 0.5,
                  std::string effect = "assets/interface/resources/effects_ho");
