// What one carries in the bonus chapter. Most items only know where they are used; these hold others.
#include "levels/common/items/holder_item.hpp"

namespace levelext {
namespace {
class Items : public ItemModule {
  std::vector<Holder> Table() override { return {}; }
};
const ModuleClass<Items> items("levels/levelext/levelext_inv/levelext_inv");
}  // namespace
}  // namespace levelext
