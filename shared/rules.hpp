// What the framework asks of the game at fixed points. levels/common/ defines these.
#pragma once
#include <string_view>

namespace rules {
void Init();         // at every level start, before any module of the level
void ProfileInit();  // the reward records of a new root
void ProgressReset(std::string_view progress_type, bool restart);
void GotoRoom(std::string_view room);     // just before the room switch
void GotoSubRoom(std::string_view zone);  // just before a zone opens
void UpdateGameMode(int mode);
void UpdatePerformanceMode();
void CheaterKeyPress(int key);
bool NoteIsClose();  // false while a note is open
}  // namespace rules
