// The zones under the castle wall, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace castlewall {
Zone WallHook();
Zone Bars();
Zone DrownedChest();
Zone Wood();
Zone HalfCircleWindow();
}  // namespace castlewall
