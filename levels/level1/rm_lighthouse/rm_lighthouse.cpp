// The lighthouse that nobody has needed for eleven years, and all that its keeper has locked away.
#include "levels/common/help/tutorial.hpp"
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"
#include "shared/progress.hpp"

namespace lighthouse {
namespace {
void TipForKeepsake() {
  if (!IsEventDone("get_collect_item_1_2")) ShowTutorial("tutorial_page_9");
}

class Lighthouse : public TableRoom {
  RoomTable Table() override {
    return {.from = "shore",
            .music = "tention1_mus",
            .rows = {Ambience{"lighthouse_env"}, Barrel(), SeaMonster(), SteerWheel(), Net(), Shop(), Keepsake{"1_2"},
                     ReactionRow{"lockpick", "bbt_lighthouse_door", {"xx_door"}},
                     ReactionRow{"corkscrew", "bbt_lighthouse_barrel", {"xx_wood_touch"}},
                     Hooks{.Open = TipForKeepsake}, Morph{"1_3"}}};
  }
};
const ModuleClass<Lighthouse> room("levels/level1/rm_lighthouse/rm_lighthouse");
}  // namespace
}  // namespace lighthouse
