// All that the game knows of its debug tools (docs/debugging.md). Without cheats none of it does anything.
#pragma once
#include <string>

void CheaterReset();  // at the end of every level's start; the tools end with their level
void CheaterUpdateRoom(const std::string& room);
void CheaterUpdateSubroom(const std::string& zone);  // "" for none
void CheaterLock(bool locked);
void CheaterStep();                // the next event is done
bool is_progress_executing_now();  // events are being done in bulk: nothing flies into the bar
