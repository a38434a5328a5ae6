// The engine's life: program start, ticks, level switches, pause, end.
#pragma once
#include <optional>
#include <string_view>

struct StartOptions {
  bool window = false;
  bool sound = false;
  std::optional<unsigned> seed{};  // without one, new dice each time
};
void StartEngine(const StartOptions& options);  // ends with the framework's first start
void StopEngine();                              // everything gone; the engine can start again

// Lets game time pass: outside events came before, then time, the hover test and an asked-for level switch follow.
void Tick(double seconds);
double SecondsRun();  // of all ticks, through pauses and level switches
bool Running();       // false after CloseApplication

// The game registers what starts a level; called with level and parameter, both "" at program start.
void OnLevelStart(void (*start)(std::string_view level, std::string_view parameter));

void SwitchLevel(std::string_view level, std::string_view parameter = "");  // a request, done at the end of the tick
bool LevelIsLoading();  // from the request until the new level's start has returned
void PauseLevel();
void ResumeLevel();
void CloseApplication();  // stores and ends
void AbortApplication();  // ends without storing

int Random(int from, int to);  // whole, uniform, both bounds included
void SetRandomSeed(unsigned seed);

// Queries
int FieldWidth();  // 1024, 1366 in wide-screen mode
bool IsCheatBuild();
bool IsEditorBuild();

// Test mode: game time runs faster; survives level switches.
void SetTimeScale(double scale);
double TimeScale();
