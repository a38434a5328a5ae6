// The zones of the burning castle, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace castleonfire {
Zone Debris();
Zone Fountain();
Zone Carts();
Zone Pillar();
}  // namespace castleonfire
