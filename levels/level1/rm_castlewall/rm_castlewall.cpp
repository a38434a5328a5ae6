// Under the castle wall, where the river ends. The only way in is a window, high up.
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"

namespace castlewall {
namespace {
void ResolveToGetIn() {
  if (!IsEventDone("win_halfcirclewindow")) KeyTaskAdd("inside_castle");
}

class CastleWall : public TableRoom {
  RoomTable Table() override {
    return {.map_time = "part2",
            .rows = {
                Ambience{"castlewall_env"},
                CutScene{.name = "movementbehindwindow",
                         .due = CutScene::pressed,
                         .watch = Watches({.animation = "anm_castlewall_movementbehindwindow",
                                           .sound = "castlewall_movementbehindwindow",
                                           .spoken = false}),
                         .room = {Erase("anm_castlewall_movementbehindwindow")},
                         .music = "nerrative1_mus",
                         .then = ResolveToGetIn},
                WallHook(),
                Bars(),
                DrownedChest(),
                Wood(),
                HalfCircleWindow(),
                Morph{"1_5"},
            }};
  }
};
const ModuleClass<CastleWall> room("levels/level1/rm_castlewall/rm_castlewall");
}  // namespace
}  // namespace castlewall
