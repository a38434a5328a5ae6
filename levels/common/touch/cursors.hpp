// The pointer's looks.
#pragma once
#include <string_view>

#include "shared/cursors.hpp"
#include "shared/interface/pieces.hpp"

void LoadStandardCursors();  // at every level start
void SetCursor(int cursor);  // over things of the game: harder modes don't give them away

// The same for as long as the pointer is over it. Its glow, if it has one, fades in and out with it in every mode.
void CursorOver(std::string_view object, Cursor cursor, std::string_view glow = "",
                double full_time = MOUSE_OVER_ANIM_TIME);
