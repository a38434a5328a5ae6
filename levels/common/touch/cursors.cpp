// Registers the pointer's looks, and hides the special ones in the harder game modes.
#include "levels/common/touch/cursors.hpp"

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/game_mode.hpp"

namespace {
const Operation set_cursor("SetCursor", SetCursor);
}  // namespace

void LoadStandardCursors() {
  for (int id = 0; auto& row : ReadTable("assets/levels/common/touch/cursors")) {
    RegisterCursor(row["picture"].Text(), row["shape"].Int());
    Operation::DefineConstant(row["name"].Text(), id++);
  }
}

void SetCursor(int cursor) {
  if (ModeAllows("cursor")) ShowCursor(cursor);
}

void CursorOver(std::string_view object, Cursor cursor, std::string_view glow, double full_time) {
  Hover(object, glow, cursor, full_time, SetCursor);
}
