// What every chapter's start has in common.
#pragma once
#include <string_view>

#include "shared/chapter.hpp"

// Adds the play screen and the items, loads the chapter with the menu's rooms of rewards, and enters its room.
void StartChapter(Chapter chapter, std::string_view parameter);
// The chapter is over, and the story goes on in this room of the next one.
void HandOverTo(std::string_view level, std::string_view room);
void BringPetAlong();  // into a later chapter
void ShowPetLocked();  // where it is still to be found
void ShowPetButton();  // awake and beside a smaller map button, or asleep for one who has no cat
