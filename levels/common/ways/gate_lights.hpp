// Open ways between rooms shimmer, so that nobody has to search for them. A finger can't hover: there it's all they do.
#pragma once
#include <string>
#include <string_view>

void FindGates(const std::string& room, const std::string& within = "");  // at the level's start
void GrmLightOn(std::string_view room);
void FadeArrowsBack(bool visible, double time);  // they stand before all in a room, but not before a cut-scene

// A gate, by the name of its glow: its way has just opened, or closed for good; or the pointer has left it.
void GrmEventLightOn(std::string_view glow);
void GrmEventLightOff(std::string_view glow);
void GrmPulseOn(std::string_view glow);
