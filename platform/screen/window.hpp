// The window: draws the scene, brings mouse, touch and keys, shows the pointer.
#pragma once
#include <string>
#include <string_view>

void FollowScreenSettings();  // once, at the program start
bool OpenWindow();            // with the settings' full screen and wide screen
void SayItIsOpen();           // in another one
// Before the window opens: on a desktop too small for it, and where the configuration says that the screen is fixed.
void ForceFullScreenIfNeeded(bool with_window);
bool FullScreenWasForced();
void CloseWindow();
bool WindowIsOpen();
bool PlayerIsAway();                           // the window is minimised or has lost the focus: time stands still
void HandleWindowEvents();                     // feeds the pointer, the keys and the engine's messages
void HandleWindowEventsButInput();             // presses and keys are lost
void DrawAlone(std::string_view object);       // in place of the scene
void ExpectOnScreen(std::string_view object);  // its pictures are read beside the frames until it is shown
void DrawFrame();                              // what is on screen now
void FinishFrame();                            // waits for its last pixel, which drawing does not; for measuring
bool SaveScreenshot(const std::string& file, int width = 0);  // also without a window: then as wide as one likes
int DrawCalls();
double FrameRate();
double ShortestFrame();  // seconds

// Cursors are numbered from 0 in the order of registration, beginning again at each level start.
int RegisterCursor(std::string_view picture, int system_shape);
void ShowCursor(int id);
int ShownCursor();
