// The pointer's looks.
#pragma once
#include <string_view>

#include "shared/cursors.hpp"

void LoadStandardCursors();                               // at every level start
void SetCursor(int cursor);                               // over things of the game: harder modes don't give them away
void CursorOver(std::string_view object, Cursor cursor);  // the same for as long as the pointer is over it
