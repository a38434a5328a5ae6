// Inside the screen: draws a display list on the processor. Where there is no graphics card, the driver that stands in
// for one takes several times as long, since it must be ready for anything.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/screen/draw/display_list.hpp"
#include "platform/screen/view.hpp"

class Canvas {
 public:
  void Draw(const DisplayList& list, const View& view);      // its pictures are placed, in memory
  const uint32_t* Pixels() const { return pixels_.data(); }  // RGBA; the opacity means nothing
  int Pitch() const { return pitch_; }                       // pixels from row to row

 private:
  std::vector<uint32_t> pixels_;
  int pitch_ = 0;
};
