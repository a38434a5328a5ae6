// The items of chapter 1 that hold others, a file each.
#pragma once
#include "levels/common/items/holder_item.hpp"

namespace level1 {
Holder Bag();
Holder Lamp();
Holder FisherAmulet();
Holder Chain();
Holder DruidChest();
Holder Pendant();
}  // namespace level1
