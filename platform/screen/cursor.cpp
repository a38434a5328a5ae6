// The pointer's looks: a picture of the game's own, or the system's shape where the player wants that.
#include "platform/screen/cursor.hpp"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "platform/data/settings.hpp"
#include "platform/screen/image.hpp"
#include "platform/screen/window.hpp"

namespace {
constexpr int HOT_SPOT = 2;  // from the picture's left top corner, both ways: the tip within its outline

struct Look {
  std::string picture;
  int shape;
  SDL_Cursor *own = nullptr, *system = nullptr;
};
std::vector<Look> looks;
int shown = 0;
double growth = 1;

SDL_SystemCursor SystemShape(int shape) {
  switch (shape) {
    case 1:
      return SDL_SYSTEM_CURSOR_WAITARROW;
    case 3:
      return SDL_SYSTEM_CURSOR_CROSSHAIR;
    case 4:
      return SDL_SYSTEM_CURSOR_HAND;
    case 6:
      return SDL_SYSTEM_CURSOR_IBEAM;
    case 8:
      return SDL_SYSTEM_CURSOR_NO;
    case 10:
      return SDL_SYSTEM_CURSOR_SIZEALL;
    case 11:
      return SDL_SYSTEM_CURSOR_SIZENESW;
    case 12:
      return SDL_SYSTEM_CURSOR_SIZENS;
    case 13:
      return SDL_SYSTEM_CURSOR_SIZEWE;
    case 15:
      return SDL_SYSTEM_CURSOR_WAIT;
    default:
      return SDL_SYSTEM_CURSOR_ARROW;
  }
}

SDL_Surface* Grown(SDL_Surface* pixels) {
  auto grown = [](int length) { return static_cast<int>(std::lround(length * growth)); };
  SDL_Surface* large =
      SDL_CreateRGBSurfaceWithFormat(0, grown(pixels->w), grown(pixels->h), 32, pixels->format->format);
  SDL_SoftStretchLinear(pixels, nullptr, large, nullptr);
  SDL_FreeSurface(pixels);
  return large;
}

SDL_Cursor* OwnCursor(Look& look) {
  if (look.own || look.picture.empty()) return look.own;
  SDL_Surface* pixels = LoadPixels(*FindPicture(look.picture));
  if (pixels && growth != 1) pixels = Grown(pixels);
  int tip = static_cast<int>(std::lround(HOT_SPOT * growth));
  if (pixels) look.own = SDL_CreateColorCursor(pixels, tip, tip);
  SDL_FreeSurface(pixels);
  return look.own;
}
}  // namespace

int RegisterCursor(std::string_view picture, int system_shape) {
  looks.push_back({std::string(picture), system_shape});
  return static_cast<int>(looks.size()) - 1;
}

void ShowCursor(int id) {
  shown = id;
  if (!WindowIsOpen() || id < 0 || id >= static_cast<int>(looks.size())) return;
  Look& look = looks[static_cast<size_t>(id)];
  SDL_Cursor* own = GetSettings().system_cursor ? nullptr : OwnCursor(look);
  bool seen = own || look.shape != 0;
  SDL_ShowCursor(seen ? SDL_ENABLE : SDL_DISABLE);
  if (!seen) return;
  if (!look.system) look.system = SDL_CreateSystemCursor(SystemShape(look.shape));
  SDL_SetCursor(own ? own : look.system);
}

int ShownCursor() { return shown; }

void GrowCursors(double scale) {
  double before = std::exchange(growth, std::max(1.0, scale));
  if (before == growth) return;
  std::vector<SDL_Cursor*> old;
  for (auto& look : looks) old.push_back(std::exchange(look.own, nullptr));
  ShowCursor(shown);
  for (auto* cursor : old) SDL_FreeCursor(cursor);
}

void ForgetCursors() {
  for (auto& look : looks) {
    SDL_FreeCursor(look.own);
    SDL_FreeCursor(look.system);
  }
  looks.clear();
}
