// Settings that pass from the saved root and the engine to the whole game.
#pragma once
#include <string>

enum GameMode { CASUAL, ADVANCED, HARDCORE, CUSTOM };

void UpdateGameMode(int mode);
int GetGameMode();
std::string GameModeName(int mode);   // "casual"
bool CustomSwitch(const char* name);  // of the custom mode, "sparkle_area"; true in every other mode
void UpdatePerformanceMode();
void SaveInterfaceTimers();
void ProjectSet();        // the first menu of a run says in the log which version this is
void SoundDeviceCheck();  // at the program start; goes on to the player's profile
void ApplicationClose();  // the last steps before the program or a chapter ends
