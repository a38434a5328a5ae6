// What the tests of rooms and puzzles do again and again. Each waits so many seconds after every move.
#pragma once
#include "tests/game.hpp"

bool TakesPress(const std::string& object);  // it is pressed, if the pointer can reach it

// The objects whose names begin alike, one after the other. Each must take its press.
void PressEach(const std::string& beginning, const std::vector<std::string>& endings, double seconds);
void PressByLetter(const std::string& beginning, std::string_view endings, double seconds);  // "2131"

void UseItem(const std::string& item, const std::string& target, double seconds);  // "bucket", out of the bar
void ResetPuzzle();
void SkipPuzzle(double seconds);  // once the button has filled
