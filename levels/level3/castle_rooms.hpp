// The castle's rooms on the chapter's map: all are known from its start. The dungeon, where we are then, stands last.
#pragma once

class Place;

inline constexpr const char* CASTLE_ROOMS[] = {"firstfloor3",         "castleyard3", "servantsroom3",
                                               "alessandraschamber3", "treasury3",   "secretdungeon3"};

// From the voyage back on, the castle burns. This row shows it in obj_<place>_ablaze, of a room or of a close-up.
struct Ablaze {
  void Bind(Place& place) const;
};
