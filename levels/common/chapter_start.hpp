// What every chapter's start has in common.
#pragma once
#include <string_view>

#include "shared/chapter.hpp"

// Adds the play screen and the items, loads the chapter and enters its room.
void StartChapter(Chapter chapter, std::string_view parameter);
