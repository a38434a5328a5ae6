// Registers the pointer's looks, and hides the special ones in the harder game modes.
#include "levels/common/touch/cursors.hpp"

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/game_mode.hpp"

namespace {
// Scene files name cursors, so the names stand before the first scene file is read.
const struct Names {
  Names() {
    const char* NAMES[] = {"CURSOR_NULL",
                           "CURSOR_DEFAULT",
                           "CURSOR_LOUPE",
                           "CURSOR_GET",
                           "CURSOR_HAND",
                           "CURSOR_USE",
                           "CURSOR_DOWN",
                           "CURSOR_UP",
                           "CURSOR_LEFT",
                           "CURSOR_RIGHT",
                           "CURSOR_DIALOG_CHARACTER"};
    for (int id = 0; auto* name : NAMES) Operation::DefineConstant(name, id++);
  }
} names;
const Operation set_cursor("SetCursor", SetCursor);
}  // namespace

void LoadStandardCursors() {
  for (auto& row : ReadTable("assets/levels/common/touch/cursors"))
    RegisterCursor(row["picture"].Text(), row["shape"].Int());
}

void SetCursor(int cursor) {
  if (GetGameMode() != HARDCORE && CustomSwitch("cursor")) ShowCursor(cursor);
}

void CursorOver(std::string_view object, Cursor cursor) {
  Set(object, {.event_menter = [cursor] { SetCursor(cursor); }, .event_mleave = [] { SetCursor(CURSOR_DEFAULT); }});
}
