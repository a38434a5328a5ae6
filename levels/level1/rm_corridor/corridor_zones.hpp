// The zones of the corridor, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace corridor {
Zone HatchToTower();
Zone HallDoor();
Zone Folio();
Zone HighCabinet();
Zone Triptych();
}  // namespace corridor
