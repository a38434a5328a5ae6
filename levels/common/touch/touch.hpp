// What fingers need and does a mouse no harm: held-off taps, gates that shimmer, larger films, the back key.
#pragma once
#include <functional>
#include <string_view>

// Gates, by the name of their glow: a way has just opened, or closed for good.
void GrmLightOn(std::string_view room);
void GrmEventLightOn(std::string_view glow);
void GrmEventLightOff(std::string_view glow);

// No press gets through for a while; the shortest of several waits frees all.
void TapDown(double seconds = 0.7, std::function<void()> then = {});

void VideoResizeInRoom(std::string_view room);

void AndroidBackPressed();
