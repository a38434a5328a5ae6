// The zones of the wizard's store, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace wizardstore {
Zone MysteriousPicture();
Zone ShopWindow();
Zone AlchemistDesk();
Zone Enchained();
Zone ArtificialPond();
Zone TallRack();
}  // namespace wizardstore
