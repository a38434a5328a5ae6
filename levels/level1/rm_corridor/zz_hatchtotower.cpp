// The hatch up to the tower, which opens to the prisoner's sign.
#include "levels/level1/rm_corridor/corridor_zones.hpp"

namespace {
// Builds the zone of the tower hatch. The prisoner's sign opens it, uncovers the hatch's animation
// in the corridor and then steps back, so that the corridor's scene, which needs this event, can
// play in view.
const std::string HATCH = "anm_hatchtotower_close";
}  // namespace

Zone corridor::HatchToTower() {
  return {.name = "hatchtotower",
          .rows = {
              PickRow{.item = "leadercrest", .room = {Erase("spr_corridor_hatchtotower_crest")}},
              UseRow{.item = "prisonersign",
                     .clip = {HATCH, "anm_use_sign_open"},
                     .room = {Reveal("anm_corridor_tower_open"), Erase("spr_corridor_tower_cover")},
                     .then = StepBack,
                     .refusal = {{"xx_hatch_door", Shakes("obj_hatchtotower_close", {0.3, -0.3}, 1.005)}}},
          }};
}
