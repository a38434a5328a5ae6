// The zones of the shore, a file each.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace shore {
Zone Thicket();
Zone BoardedDoor();
Zone Shipwreck();
Zone Grotto();
Zone Pelican();

PickRow Petal(PickRow pick);  // one of the three for the satchel's flower
void TipForSatchel(int petals);
}  // namespace shore
