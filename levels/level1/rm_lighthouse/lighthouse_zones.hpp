// The zones at the lighthouse, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace lighthouse {
Zone Barrel();
Zone SeaMonster();
Zone SteerWheel();
Zone Net();
Zone Shop();
}  // namespace lighthouse
