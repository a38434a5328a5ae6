// The pointer's looks.
#pragma once
#include "shared/cursors.hpp"

void LoadStandardCursors();  // at every level start
void SetCursor(int cursor);  // over things of the game: harder modes don't give them away
