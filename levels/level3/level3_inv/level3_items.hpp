// The items of chapter 3 that hold others, a file each.
#pragma once
#include "levels/common/items/holder_item.hpp"

namespace level3 {
Holder BlackCase();
Holder SmithBag();
Holder Skull();
Holder Grasp();
Holder Pulverizer();
Holder Package();
Holder Caduceus();
}  // namespace level3
