// Before the forest hut: the old man has gone past it, somebody hides in it, and a boat lies on the river.
#include "levels/common/ways/gate_lights.hpp"
#include "levels/common/ways/gates.hpp"
#include "levels/level1/rm_foresthut/foresthut_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"

namespace foresthut {
namespace {
const std::string WINDOW = "vid_foresthut_goingtohut";

void ShowLockFromAfar() {
  if (EventRecord("win_carts")["current_stage"] == 2) Set("spr_foresthut_zz_cart_mg_2", {.alp = 1});
}

// The boat has cast off, and nothing here leads after it.
void BackIntoBoat() {
  if (IsEventDone("use_mgmap") && !IsEventDone("win_swimin")) GotoMg("swimin");
}

class ForestHut : public TableRoom {
  RoomTable Table() override {
    return {.from = "shore",
            .rows = {
                Ambience{"foresthut_env"},
                Hooks{.PreOpen = ShowLockFromAfar, .Open = BackIntoBoat},
                CutScene{.name = "goingtohut",
                         .watch = Watches(
                             {.animation = "anm_foresthut_goingtohut",
                              .camera = {{.shift = {0, 0}, .until = 3.4, .zoom = 1.2, .back = 0.4, .film = WINDOW}},
                              .sound = "foresthut_goingtohut",
                              .spoken = false}),
                         .room = {Erase("anm_foresthut_goingtohut", WINDOW)},
                         .music = "danger1_mus",
                         .then = [] { KeyTaskAdd("inside_house"); }},
                RemarkRow{"obj_foresthut_hutroom_bbt", {.sound = "xx_door", .text = "bbt_foresthut_hutroom"}},
                ReactionRow{"tongs", "obj_foresthut_hutroom_bbt", {"xx_wood_creak"}},
                Window(),
                Boat(),
                Cart(),
                // The door's wall is smashed in, and is the way in from now on.
                EventRow{.event = "see_suddeninvasion",
                         .room = {[] { GrmEventLightOff("grm_foresthut_hutroom2_focus"); },
                                  Erase("obj_foresthut_hutroom_bbt", "grm_foresthut_hutroom2"),
                                  Reveal("anm_foresthut_destroyed"), Opaque("spr_foresthut_state_blown_up"),
                                  OpenWay("grm_foresthut_hutroom")}},
                Morph{"1_2"},
            }};
  }
};
const ModuleClass<ForestHut> room("levels/level1/rm_foresthut/rm_foresthut");
}  // namespace
}  // namespace foresthut
