// A zone owns its rows, and is itself a row of its room, or of another zone. Its picture is zz_<name>, its gate
// gzz_<outer place>_<name>. When all its tasks are done, and its coin is taken, its gate goes, and soon it closes.
#pragma once
#include "levels/common/rooms/place.hpp"
#include "shared/zones.hpp"

struct Zone {
  std::string name;
  std::string_view frame = OVER_FRAME;
  std::optional<Point> end{}, button{};  // where it comes to lie, and its close button
  bool stays = false;                    // never used up
  std::string opens_after{};             // "mg_carts": it opens by itself for one who comes from winning this scene
  Rows rows{};
  void Bind(Place& outer) const;
};
