// What the player is told when the main menu first opens, one thing after the other: that the screen was made full,
// that there is no sound. Then the profile is chosen.
#pragma once

void CheckForceFullScreen();  // begins the chain
void GoOnWithStartChecks();   // the screen's notice has closed

// Whether a change that the screen refuses may be told now.
bool is_enabled_show_window();
void EnableShowWindow(bool on);
