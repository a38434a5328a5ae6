// What the game makes of the machine that it runs on: its language, its screen, its fingers.
#pragma once
#include <string>
#include <string_view>

#include "platform/scene/scene.hpp"

bool IsPC();
std::string ios_lang();  // the device's language if the game knows it, else "en"

// The engine fits the field into the window by itself, so its screen is as large as the field and nothing is corrected.
Size GetScreenSize();
Size GetGameFieldSize();
double GetInterfaceScale(Size screen = GetScreenSize());
Point CorrectCoords(Point at, Size screen = GetScreenSize());
Point CorrectCoordsTutorial(Point at, Size screen = GetScreenSize());  // away from the middle
Point CorrectInterfaceScale(Point scale, Size screen = GetScreenSize());
void LogScreenSize();

// One phone keeps the bottom of its screen for itself: the widgets there make room, and a strip fills it.
void KeepClearOfBottom(std::string_view widget);
void fixUI();

void EnableZoom(bool on);  // of the room, by two fingers; a phone is too small for it
void EnableHoZoom(std::string_view object, bool on, bool only_object = false);
