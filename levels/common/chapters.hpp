// The chapters, in the order in which they are played. A new one is named here, and in its own <level>.cpp.
#pragma once
#include <string>

struct PlayedChapter {
  std::string level, first_room;
};
inline const PlayedChapter CHAPTERS[] = {
    {"level1", "rm_shore"}, {"level2", "rm_castleyard"}, {"level3", "rm_secretdungeon3"}, {"levelext", "rm_coast"}};
