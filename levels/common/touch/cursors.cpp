// Registers the pointer's looks, and hides the special ones in the harder game modes.
#include "levels/common/touch/cursors.hpp"

#include <map>

#include "platform/platform.hpp"
#include "shared/game_mode.hpp"

namespace {
const Operation set_cursor("SetCursor", SetCursor);

// What the system's own pointer shows in place of the picture (docs/engine.md).
enum Shape { NONE = 0, ARROW = 2, HAND = 4, HELP = 5, SIZE_ALL = 10, UP_ARROW = 14 };

struct Look {
  std::string_view name, picture;
  Shape shape;
};
const std::map<Cursor, Look> LOOKS = {
    {CURSOR_NULL, {"CURSOR_NULL", "", NONE}},
    {CURSOR_DEFAULT, {"CURSOR_DEFAULT", "assets/cursors/cursors/cursor", ARROW}},
    {CURSOR_LOUPE, {"CURSOR_LOUPE", "assets/cursors/cursors/cursor_loupe", SIZE_ALL}},
    {CURSOR_GET, {"CURSOR_GET", "assets/cursors/cursors/cursor_get", HAND}},
    {CURSOR_HAND, {"CURSOR_HAND", "assets/cursors/cursors/cursor_hand", HAND}},
    {CURSOR_USE, {"CURSOR_USE", "assets/cursors/cursors/cursor_use", HAND}},
    {CURSOR_DOWN, {"CURSOR_DOWN", "assets/cursors/cursors/cursor_down", UP_ARROW}},
    {CURSOR_UP, {"CURSOR_UP", "assets/cursors/cursors/cursor_up", UP_ARROW}},
    {CURSOR_LEFT, {"CURSOR_LEFT", "assets/cursors/cursors/cursor_left", UP_ARROW}},
    {CURSOR_RIGHT, {"CURSOR_RIGHT", "assets/cursors/cursors/cursor_right", UP_ARROW}},
    {CURSOR_DIALOG_CHARACTER, {"CURSOR_DIALOG_CHARACTER", "assets/cursors/cursors/cursor_dialog_character", HELP}},
};
}  // namespace

void LoadStandardCursors() {
  for (auto& [cursor, look] : LOOKS) {
    RegisterCursor(look.picture, look.shape);
    Operation::DefineConstant(look.name, int(cursor));
  }
}

void SetCursor(int cursor) {
  if (ModeAllows("cursor")) ShowCursor(cursor);
}

void CursorOver(std::string_view object, Cursor cursor, std::string_view glow, double full_time) {
  Hover(object, glow, cursor, full_time, SetCursor);
}
