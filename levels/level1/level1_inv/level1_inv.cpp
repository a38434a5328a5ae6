// What one carries in chapter 1. Most items only know where they are used; these hold others.
#include "levels/level1/level1_inv/level1_items.hpp"

namespace level1 {
namespace {
class Items : public ItemModule {
  std::vector<Holder> Table() override { return {Bag(), Lamp(), FisherAmulet(), Chain(), DruidChest(), Pendant()}; }
};
const ModuleClass<Items> items("levels/level1/level1_inv/level1_inv");
}  // namespace
}  // namespace level1
