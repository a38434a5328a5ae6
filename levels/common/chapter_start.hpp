// What every chapter's start has in common.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "shared/chapter.hpp"

// Adds the play screen and the items, loads the chapter and enters its room. A pet that is dropped is offered to the
// rooms in `pet_rooms`, in this order.
void StartChapter(Chapter chapter, std::string_view parameter, std::vector<std::string> pet_rooms);
