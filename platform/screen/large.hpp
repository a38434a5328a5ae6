// Inside the screen: where the game is shown larger than its pictures are, the baker makes them once more, for that
// size. Only the drawing takes these. Sizes, places and what is pressed stay those of the usual ones.
#pragma once
#include <SDL_rect.h>

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "platform/screen/picture.hpp"

struct LargePicture {
  std::string file;
  SDL_FRect usual;  // where the usual picture's edges lie on it, in its pixels
};

// In pixels to a unit: as it is now, and as it is when the game fills the screen, for which they are made. True when
// all pictures are to be read anew.
bool ShowPicturesAt(double scale, double on_whole_screen);
void AskBakerForLarge();                                      // the folder that it makes tells that they are wanted
double LargeScale();                                          // 1 when none are wanted
std::optional<LargePicture> LargeOf(const Picture& picture);  // several threads may ask at once
// A drawing is exchanged whole, and only when its place is entered.
std::set<std::string> DrawingsNowLarge(const std::vector<Picture*>& pictures);
std::string DrawingOf(const Picture& picture);  // "levels/level1/rm_shore/zz_pelican"; "" for what has none
