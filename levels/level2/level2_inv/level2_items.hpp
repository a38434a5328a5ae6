// The items of chapter 2 that hold others, a file each.
#pragma once
#include "levels/common/items/holder_item.hpp"

namespace level2 {
Holder VassalBadge();
Holder Torch();
Holder Pouch();
Holder Orb();
}  // namespace level2
