// The zones of the first floor, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace firstfloor {
Zone FloorPlate();
Zone ServiceDoor();
Zone Leaves();
Zone Brushes();
Zone Emblem();
Zone Guards();
}  // namespace firstfloor
