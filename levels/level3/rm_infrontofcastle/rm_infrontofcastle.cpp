// Before the castle, by night and with the bridge drawn up. Its guards have tried to leave.
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/sound/audio.hpp"

namespace infrontofcastle {
// Both gears are one item in the bar, and move apart when there are two.
PickRow Gear(std::string number, std::string from_afar) {
  // Each gear's row carries this same state, so it does not matter which gear is found second.
  // Until both pick-ups are done the condition fails; then the first picture goes to (-9, -5) at
  // 0.8 and the second to (15, 8) at 0.75.
  State side_by_side = IfAllDone({"get_gear1", "get_gear2"},
                                 {Put("spr_inv_gear2_1", {.pos_x = -9, .pos_y = -5, .scale_x = 0.8, .scale_y = 0.8}),
                                  Put("spr_inv_gear2_2", {.pos_x = 15, .pos_y = 8, .scale_x = 0.75, .scale_y = 0.75})});
  // Both numbers count as "gear2", the item name the bridge's winch asks for. The events stay
  // separate, "get_gear1" and "get_gear2", and the winch needs both.
  return {.item = "gear" + number,
          .counts_as = "gear2",
          .counter = "txt_inv_gear_count",
          .everywhere = {Opaque("spr_inv_gear2_" + number), side_by_side},
          .room = {Erase(from_afar)}};
}

namespace {
const std::string NEAR = "vid_infrontofcastle_captain";

// Run by the cue at 0, so the room's ambience stops and the captain's effect goes as the scene
// begins, not when it is over.
void HeCallsMe() {
  StopAllEnv();
  Delete("gfx_infrontofcastle_captain");
}

// The first visit adds the key task "get_castle_grounds", and the winch's lever in BridgeMechanism
// marks it done. The captain's scene waits for a press, moves the camera to the film NEAR at zoom
// 2.8 until second 3, and erases that film afterwards.
class InFrontOfCastle : public TableRoom {
  RoomTable Table() override {
    return {.map_time = "part3",
            .first_visit = [] { KeyTaskAdd("get_castle_grounds"); },
            .rows = {
                Ambience{"infrontofcastle_env"},
                CutScene{.name = "signsoflife",
                         .due = CutScene::pressed,
                         .watch = Watches({.animation = "vid_infrontofcastle_signsoflife_voc",
                                           .camera = {{.shift = {-1410, -964}, .until = 3, .zoom = 2.8, .film = NEAR}},
                                           .sound = "infrontofcastle_signsoflife",
                                           .subtitle = "sub_see_signsoflife",
                                           .cues = {{0, HeCallsMe}}}),
                         .room = {Erase(NEAR)},
                         .music = "nerrative1_mus"},
                BridgeMechanism(),
                ShotDown(),
                PickRow{"flamesymbol"},
                PickRow{"signplatepart2"},
                Warhorse(),
                SignPlate(),
                SerpentHead(),
                Cave(),
                Keepsake{"3_2"},
                Morph{"3_3"},
            }};
  }
};
const ModuleClass<InFrontOfCastle> room("levels/level3/rm_infrontofcastle/rm_infrontofcastle");
}  // namespace
}  // namespace infrontofcastle
