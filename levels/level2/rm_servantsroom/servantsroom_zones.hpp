// The zones of the servants' room, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace servantsroom {
Zone Fireplace();
Zone Tub();
Zone BloodPouring();
Zone GlassPainting();
Zone Drape();
}  // namespace servantsroom
