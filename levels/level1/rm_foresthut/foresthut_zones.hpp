// The zones before the forest hut, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace foresthut {
Zone Window();
Zone Boat();
Zone Cart();
}  // namespace foresthut
