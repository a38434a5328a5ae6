// What the framework asks of the game at fixed points. levels/common/rules.cpp answers.
#pragma once
#include <string_view>

namespace rules {
void Init();         // at every level start, before any module of the level
void ProfileInit();  // the reward records of a new root
void ProgressReset(std::string_view progress_type, bool restart);
void GotoRoom(std::string_view room);  // just before the room switch
void GotoSubRoom();                    // just before a zone opens
void CloseSubRoom();                   // just before the top one closes
void UpdateGameMode(int mode);
void EnterCredits();      // out of the options
void ApplicationClose();  // the last steps before the program or a chapter ends
}  // namespace rules
