// The zones before the castle, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace infrontofcastle {
Zone BridgeMechanism();
Zone ShotDown();
Zone Warhorse();
Zone SignPlate();
Zone SerpentHead();
Zone Cave();
PickRow Gear(std::string number, std::string from_afar);
}  // namespace infrontofcastle
