// The items of the bonus chapter that hold others, a file each.
#pragma once
#include "levels/common/items/holder_item.hpp"

namespace levelext {
Holder BoxWithOctopus();
Holder Bucksaw();
Holder DoctorsGripsack();
Holder ShipInABottle();
Holder Compass();
Holder SeaKingBox();
Holder Magnet();
}  // namespace levelext
