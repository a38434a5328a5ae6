// Settings that pass from the saved root and the engine to the whole game.
#pragma once
#include <string>

enum GameMode { CASUAL, ADVANCED, HARDCORE, CUSTOM };

void UpdateGameMode(int mode);
int GetGameMode();
std::string GameModeName(int mode);  // "casual"
bool CustomSwitch(const char* name);  // of the custom mode, "sparkle_area"; true in every other mode
void UpdatePerformanceMode();
void SaveInterfaceTimers();
void ProjectSet();
void CheckForceFullScreen();
void SoundDeviceCheck();
void ApplicationClose();  // the last steps before the program or a chapter ends
