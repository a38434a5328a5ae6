// Everything that takes time: moving properties, clips of sprite animations, films, timers. All of it runs on one time
// line. An end callback runs once, at its moment; when what it waits for is replaced, stopped or deleted, it is
// dropped.
#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "platform/scene/scene.hpp"

using Callback = std::function<void()>;
Handler Once(Callback end);  // runs at the first call only, of whichever copy

// How the way to a keyframe is shaped.
enum Ease { EASE_EVEN = 0, EASE_SLOW_START = 1, EASE_SLOW_END = 2, EASE_BOTH = 3 };

// {0.3, 1} is "1 at 0.3 s", {0.3, {512, 364}, EASE_BOTH} a place, reached softly.
struct Values {
  double a = 0, b = 0, c = 0;
  int count = 1;
  Values(double all) : a(all), b(all), c(all) {}
  Values(double x, double y) : a(x), b(y), count(2) {}
  Values(double r, double g, double b) : a(r), b(g), c(b), count(3) {}
  Values(Point p) : Values(p.x, p.y) {}
};
struct At {
  double time;
  Values value;
  int ease = EASE_EVEN;
};

struct AnimateHow {
  bool loop = false;
  bool relative = false;  // offsets for places and angles, factors for scale, opacity and colour
};
void Animate(std::string_view name, Key key, std::vector<At> keyframes, Callback end = {});
void Animate(std::string_view name, Key key, std::vector<At> keyframes, AnimateHow how, Callback end = {});
void StopAnimation(std::string_view name, Key key);  // the value stays where it is

void PlayClip(std::string_view animation, std::string_view clip, Callback end = {});
double ClipLength(std::string_view animation, std::string_view clip);  // seconds; 0 when there is no such clip

void PlayFilm(std::string_view video, Callback end = {});
void PauseFilm(std::string_view video_or_holder);
void ResumeFilm(std::string_view video_or_holder);
void StopFilm(std::string_view video_or_holder);  // without a callback; the picture stays

void StartTimer(std::string_view timer, double seconds, Callback end);
void StopTimer(std::string_view timer);       // whoever waits for its end waits no longer
double TimerReading(std::string_view timer);  // the time left, or the stopwatch's reading

double Now();  // game seconds since the program start
