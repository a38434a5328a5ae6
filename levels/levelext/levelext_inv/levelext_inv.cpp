// What one carries in the bonus chapter. Most items only know where they are used; these hold others.
#include "levels/levelext/levelext_inv/levelext_items.hpp"

namespace levelext {
namespace {
class Items : public ItemModule {
  std::vector<Holder> Table() override {
    return {BoxWithOctopus(), Bucksaw(), DoctorsGripsack(), ShipInABottle(), Compass(), SeaKingBox(), Magnet()};
  }
};
const ModuleClass<Items> items("levels/levelext/levelext_inv/levelext_inv");
}  // namespace
}  // namespace levelext
