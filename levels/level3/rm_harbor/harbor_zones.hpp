// The zones of the harbour, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace harbor {
Zone StatueBase();
Zone StoreDoor();
Zone SmithyEntrance();
Zone WeedyWall();
Zone Shop();
}  // namespace harbor
