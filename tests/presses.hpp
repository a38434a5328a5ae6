// What the tests of rooms and puzzles do again and again. After every move the game may come to rest.
#pragma once
#include "tests/game.hpp"

void Calmly(const std::vector<std::string>& commands);  // each must succeed

bool TakesPress(const std::string& object);  // it is pressed, if the pointer can reach it; this one doesn't wait

// The objects whose names begin alike, one after the other. Each must take its press.
void PressEach(const std::string& beginning, const std::vector<std::string>& endings);
void PressByLetter(const std::string& beginning, std::string_view endings);  // "2131"

void UseItem(const std::string& item, const std::string& target);  // "bucket", out of the bar
void ResetPuzzle();
void SkipPuzzle();  // once the button has filled
