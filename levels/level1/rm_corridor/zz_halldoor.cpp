// The door of the throne hall, which opens to the ruler's sign.
#include "levels/level1/rm_corridor/corridor_zones.hpp"
#include "shared/interface/overlays.hpp"

// Builds the zone of the throne hall's door. The ruler's sign opens it here and completes
// "go_thronehall", the task the corridor's zoom scene adds. The way itself is opened by the
// corridor's own scene, which waits for "use_rulersign".
Zone corridor::HallDoor() {
  const std::string DOOR = "anm_halldoor_door";
  return {.name = "halldoor",
          .rows = {
              PickRow{.item = "demonfigurine", .room = {Erase("spr_corridor_halldoor_figurine")}},
              UseRow{.item = "rulersign",
                     .look_alikes = {"scepter", "crownsymbol", "queensymbol", "signet", "leadercrest"},
                     .clip = {DOOR, "anm_open_door"},
                     .room = {Erase("spr_corridor_halldoor_closed")},
                     .here = {Opaque("obj_halldoor_amulet_2")},
                     .then = [] { KeyTaskDone("go_thronehall"); },
                     .refusal = {{"xx_door_large", Plays(DOOR, "anm_hh_door")}}},
          }};
}
