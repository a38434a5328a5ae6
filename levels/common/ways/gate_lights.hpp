// Open ways between rooms shimmer, since a finger can't hover to find them.
#pragma once
#include <string_view>

void GrmLightOn(std::string_view room);

// A gate, by the name of its glow: its way has just opened, or closed for good.
void GrmEventLightOn(std::string_view glow);
void GrmEventLightOff(std::string_view glow);
