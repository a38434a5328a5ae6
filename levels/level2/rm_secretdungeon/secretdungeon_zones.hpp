// The zones of the secret dungeon, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace secretdungeon {
Zone MagicBarrier();
Zone LiftingGrid();
Zone BloodDemon();
Zone MysteriousDesign();
Zone Basrelief();

// At the gargoyle's foot. While the Knight stands there, it is taken from afar.
inline const Coin COIN{15, "spr_secretdungeon_collect"};
}  // namespace secretdungeon
