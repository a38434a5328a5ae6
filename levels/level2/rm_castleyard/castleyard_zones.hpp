// The zones of the castle yard, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace castleyard {
Zone Carriage();
Zone Mongrel();
Zone Latch();
Zone Boots();
Zone StoreroomDoor();
Zone Stores();
}  // namespace castleyard
