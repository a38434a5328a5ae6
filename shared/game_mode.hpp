// How hard the game is, how much the machine can do, and the news of both for the whole game.
#pragma once
#include <string>

enum GameMode { CASUAL, ADVANCED, HARDCORE, CUSTOM };

// What the player turns on and off in the custom mode.
inline constexpr const char* CUSTOM_SWITCHES[] = {"skip",         "hint",     "cursor", "plus_inv",
                                                  "sparkle_area", "tutorial", "tasks",  "text"};

void UpdateGameMode(int mode);
int GetGameMode();
std::string GameModeName(int mode);   // "casual"
std::string GetGameModeDesc();        // "casual" or "adv", for the configured recharge times
bool CustomSwitch(const char* name);  // of the custom mode, "sparkle_area"; true in every other mode
bool ModeAllows(const char* help);    // the same, but the hardcore mode has no such help
void UpdatePerformanceMode();
void RestWhenEffectsAreReduced(const std::string& room, const std::string& object);
void ReduceEffects();  // for a machine that is known to be slow
bool EffectsAreReduced();
