// What the player sees when something is collected: it fades away in sparks.
#pragma once
#include <string>

#include "platform/time/animate.hpp"

// Sparks in the object's own shape, which go with it.
void AddSparks(const std::string& object, const std::string& sparks);
// The object itself stays, without input, until `end` removes it.
void PlayEffectHO(std::string object, Callback end = {}, double time = 0.5,
                  std::string effect = "assets/interface/resources/effects_ho");
