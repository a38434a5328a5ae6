// What was asked for and never existed: objects, texts, sounds, clips, events. The headless run lists it (`missing`).
#pragma once
#include <string>
#include <string_view>
#include <vector>

void NoteMissing(std::string_view kind, std::string_view name);  // "sound", "clip" ...
void NoteIfUnwritten(std::string_view text);                     // one that looks like an id, and that no table has

// Objects may be spoken to after they have gone, or before they come.
void NoteMissingObject(const std::string& name);
void NoteGoneObject(const std::string& name);

std::vector<std::string> MissingNames();
void ForgetNames();  // at the program's end
