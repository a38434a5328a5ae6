// What the player sees happen once, in small values for the rows of a table. The plainest is Plays
// (platform/time/act.hpp).
#pragma once
#include "levels/common/rooms/place.hpp"

Show PlaysFilm(std::string film);
// An animation that wasn't seen so far appears, in place of what stood there, and plays.
Show StandsIn(std::string animation, std::string clip, std::vector<std::string> gone = {});
Show CutsIn(std::string animation, std::string clip, std::string resting);  // the same, and then `resting` is back
// The item leaves the bar for it, and flies back out of this picture.
Show LendsOut(std::string item, Show play, std::string picture);

// The refusals of what has no clip.
Show Shakes(std::string object, Point by, double scale);          // to and fro, for 0.3 s
Show Nudges(std::string object, Point by, double seconds = 0.4);  // there and back

// The item's picture in its place. It fades in, comes from a little way off, and stays.
struct Inlay {
  std::string picture{};
  Point from{};
  double seconds = 0.3;
  double scale = 1;  // at first
  double held = 0;   // of its seconds, before it moves
};
Act FitIn(Inlay fit);

// A clip whose last frame stays: a lid opens, and is open from then on. Its animation is seen from its first frame, and
// what it stands in for is gone.
struct LastingClip {
  std::string animation{}, name{};
  std::vector<std::string> instead_of{};

  // For rows. Without an animation there is only `play`, and only `here`.
  Show Before(Show play) const;
  States With(States here) const;
};
