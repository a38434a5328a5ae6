// The game tells what it is about to show, so that no frame has to wait for files.
#pragma once
#include <string_view>

void ExpectOnScreen(std::string_view object);  // its pictures are read beside the frames until then
