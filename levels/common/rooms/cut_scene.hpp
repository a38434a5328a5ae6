// Scenes that the player watches, and may skip. Either way what follows in the act happens once:
//   bool skipped = false;
//   co_await WatchedFilm("vid_shore_intro", skipped);
#pragma once
#include <string>

#include "platform/time/act.hpp"

// A film that moves into the overlay, and a clip that plays in the room under it. The overlay goes at the end.
Until WatchedFilm(std::string film, bool& skipped, double skip_delay = 0);
Until WatchedClip(std::string animation, std::string clip, bool& skipped, double skip_delay = 0);
