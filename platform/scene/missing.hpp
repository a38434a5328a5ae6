// What was asked for and doesn't exist, other than objects. The headless run lists it with them (`missing`).
#pragma once
#include <string_view>

void NoteMissing(std::string_view kind, std::string_view name);  // "sound", "clip" ...
void NoteIfUnwritten(std::string_view text);                     // one that looks like an id, and that no table has
