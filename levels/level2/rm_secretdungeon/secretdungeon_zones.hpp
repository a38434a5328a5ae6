// The zones of the secret dungeon, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace secretdungeon {
Zone MagicBarrier();
Zone LiftingGrid();
Zone BloodDemon();
Zone MysteriousDesign();
Zone Basrelief();
}  // namespace secretdungeon
