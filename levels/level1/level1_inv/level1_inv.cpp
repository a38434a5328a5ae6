// What one carries in chapter 1. Most items only know where they are used; these hold others.
#include "levels/level1/level1_inv/level1_items.hpp"

namespace {
class Level1Items : public ItemModule {
 public:
  Level1Items() {
    holders_.push_back(MakeBag());
    holders_.push_back(MakeLamp());
    holders_.push_back(MakeFisherAmulet());
  }
};
const ModuleClass<Level1Items> items("levels/level1/level1_inv/level1_inv");
}  // namespace
