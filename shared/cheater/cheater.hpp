// What the debug tools know of each other. Each keeps its state for one level.
#pragma once
#include <string>
#include <vector>

#include "platform/platform.hpp"

namespace cheater {
inline constexpr const char *BAR_PICTURE = "assets/shared/cheater/editor_back", *FONT = "assets/shared/cheater/arial";

struct Rgb {
  double r, g, b;
};
void Tint(std::string_view object, Rgb colour);

// An operation for the console, "cheater.Step". It does nothing where the tools aren't loaded.
bool IsLoaded();
Operation Offer(std::string_view name, std::function<void(const Value& arguments)> call);

// It goes on while the level is paused, and waits in the review mode. A second one of a name replaces the first.
void DelayFunc(const std::string& timer, double seconds, Callback end);

// ---- The panel (mod_cheater.cpp)
inline constexpr double FACE_RED = 0.9;
Props Button(Handler press, double red = 1);  // it loses its red under the pointer
void ButtonDown(const std::string& list);     // "room", "progress" or "execute" opens or closes
void SkipVideo();
void RunWaitingHandlers();  // of what is on screen

// ---- keys.cpp
void HotKey(int key);

// ---- lists.cpp. The shift is how many columns are out of view on the left.
void InitLists();
void ShowRooms(int shift = 0);
void ShowProgress(int shift = 0);

// ---- progress.cpp. Events are counted from 1.
std::vector<std::string> GetProgressNames();  // none in the menu
int ProgressFind();                           // the first open event; the last one when all are done
void CompleteEvents(int first, int last);     // their handlers are only queued
void ProgressStep();
void ProgressExecute(int first, int last);  // with a last before the first it takes events back
void ToggleInsertFastExecuter();

// ---- console.cpp
void InitKeyboard();
void ShowConsole();
void RunConsoleLine();

// ---- review.cpp
void InitReviewMode();
bool ReviewModeIsOn();
void ReviewMode();
void ResizeDraggedMark(double by);
void ReviewTextEditingDone();  // Enter in a note or in the console

// ---- tools.cpp
void OstrelInit();
void RunTool(int number);  // from 1; any other number does nothing
}  // namespace cheater
