// What one carries in chapter 3. Most items only know where they are used; these hold others.
#include "levels/level3/level3_inv/level3_items.hpp"

namespace level3 {
namespace {
class Items : public ItemModule {
  std::vector<Holder> Table() override {
    return {BlackCase(), SmithBag(), Skull(), Grasp(), Pulverizer(), Package(), Caduceus()};
  }
};
const ModuleClass<Items> items("levels/level3/level3_inv/level3_inv");
}  // namespace
}  // namespace level3
