// The servants' door under the stair, with a broom beside it.
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"

Zone firstfloor::ServiceDoor() {
  const std::string AFAR = "spr_firstfloor_servicedoor_", DOOR = "anm_servicedoor_door";
  return {.name = "servicedoor",
          .rows = {
              PickRow{.item = "broom", .room = {Erase(AFAR + "broom")}, .here = {Erase("spr_servicedoor_broom_over")}},
              UseRow{.item = "roomkey",
                     .play = Plays(DOOR, "anm_use_key_open_door"),
                     .room = {Erase(AFAR + "door"), Reveal(AFAR + "op_door"), OpenWay("grm_firstfloor_servantsroom")},
                     .here = {LastFrame(DOOR, "anm_use_key_open_door")},
                     .refusal = {{"xx_door4", Plays(DOOR, "anm_door_hh")}}},
          }};
}
