// The pointer's looks. levels/common/touch/cursors.cpp gives each its picture.
#pragma once

enum Cursor {
  CURSOR_NULL,
  CURSOR_DEFAULT,
  CURSOR_LOUPE,
  CURSOR_GET,
  CURSOR_HAND,
  CURSOR_USE,
  CURSOR_DOWN,
  CURSOR_UP,
  CURSOR_LEFT,
  CURSOR_RIGHT,
  CURSOR_DIALOG_CHARACTER,
};
