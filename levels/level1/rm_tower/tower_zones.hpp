// The zones of the tower, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace tower {
Zone Figurines();
Zone Armor();
Zone CouncillorsTable();
}  // namespace tower
