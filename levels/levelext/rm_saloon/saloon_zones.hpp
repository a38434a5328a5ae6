// The zones of the saloon, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace saloon {
Zone Pirate();
Zone CupHanger();
Zone GreatClock();
Zone Fish();
Zone KeepersCabinet();
}  // namespace saloon
