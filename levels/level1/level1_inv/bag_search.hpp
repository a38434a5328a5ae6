// What lies in mother's satchel: five things to find, three of them asked for at a time.
#pragma once
#include "levels/common/rooms/place.hpp"

struct BagSearch {
  void Bind(Place& place) const;
};
