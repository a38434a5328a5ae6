// Inside the screen: draws a display list on the processor. Where there is no graphics card, the driver that stands in
// for one takes several times as long, since it must be ready for anything.
#pragma once
#include "platform/screen/draw/crew.hpp"
#include "platform/screen/draw/display_list.hpp"
#include "platform/screen/view.hpp"

struct SDL_Texture;

class Canvas {
 public:
  // Its pictures are placed, in memory. The sheet is as large as the view, and holds words of 0xXXRRGGBB.
  void Draw(const DisplayList& list, const View& view, double gamma, SDL_Texture* sheet);

 private:
  Crew crew_{Cores()};
};
