// A zone that is taller than its frame. obj_<zone>_moving carries obj_<zone>_back1 and _back2, of which one is seen;
// its arrow obj_<zone>_arrow<view> scrolls to the other. The hint leads over that arrow.
#pragma once
#include "levels/common/rooms/place.hpp"

struct TwoViews {
  std::string zone;
  double second_y;                           // of the holder
  std::vector<std::string> first, second{};  // the tasks that are done in each view
  std::string until;                         // with this one the second view is used up, and the first stays
  void Bind(Place& place) const;

  int Shown() const;
  void Show(int view) const;
  Act Scroll() const;
};
