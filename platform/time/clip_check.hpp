// Inside the engine: looks for misspelt names in animation files and films, which would silently lose a picture.
#pragma once
#include <string>

void CheckClipFile(const std::string& file);  // stops the start with file, line and the nearest known name
void CheckClipFiles();                        // all of the game's
