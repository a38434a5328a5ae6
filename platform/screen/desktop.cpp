// When the desktop ends first, at a logout, the game is stored and ends too.
#include <cstdlib>

#include "platform/data/json_file.hpp"
#include "platform/run/engine.hpp"

#include <X11/Xlib.h>  // last, because it defines words of ours

namespace {
int End(Display*) {
  CloseApplication();
  AllowWritingBesideFrames(false);
  std::_Exit(0);  // to close the window would wait for the desktop for ever
}

const auto BEFORE = XSetIOErrorHandler(End);
}  // namespace
