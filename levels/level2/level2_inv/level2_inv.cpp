// What one carries in chapter 2. Most items only know where they are used; these hold others.
#include "levels/level2/level2_inv/level2_items.hpp"

namespace level2 {
namespace {
class Items : public ItemModule {
  std::vector<Holder> Table() override { return {VassalBadge(), Torch(), Pouch(), Orb()}; }
};
const ModuleClass<Items> items("levels/level2/level2_inv/level2_inv");
}  // namespace
}  // namespace level2
