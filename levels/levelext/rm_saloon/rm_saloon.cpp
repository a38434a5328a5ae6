// The saloon, closed until the tide turns. Its last guest is asleep.
#include "levels/levelext/rm_saloon/saloon_zones.hpp"

namespace saloon {
namespace {
class Saloon : public TableRoom {
  RoomTable Table() override {
    return {
        .from = "piratesettlement",
        .music = "tention1_mus",
        .rows = {Ambience{"saloon_env"}, Pirate(), CupHanger(), GreatClock(), Fish(), KeepersCabinet(), Morph{"4_7"}}};
  }
};
const ModuleClass<Saloon> room("levels/levelext/rm_saloon/rm_saloon");
}  // namespace
}  // namespace saloon
