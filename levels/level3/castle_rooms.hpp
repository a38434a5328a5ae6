// The castle's rooms on the chapter's map: all are known from its start. The dungeon, where we are then, stands last.
#pragma once

inline constexpr const char* CASTLE_ROOMS[] = {"firstfloor3",         "castleyard3", "servantsroom3",
                                               "alessandraschamber3", "treasury3",   "secretdungeon3"};
