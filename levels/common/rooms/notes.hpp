// Notes that grow to be read. While one is open, no item can be used.
#pragma once
#include <string_view>

void NoteScale(std::string_view event, std::string_view small_picture);  // "open" or "close"
void NoteScaleClose(std::string_view small_picture);                     // at once, without a sound
bool NoteIsClose();                                                      // false while one is open
