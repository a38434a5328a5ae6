// The servants' door under the stair, with a broom beside it.
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"

namespace {
// Offers the broom and lets roomkey, which the left stone hand holds out, open the door to the
// servants' room.
std::string Afar(const std::string& part) { return "spr_firstfloor_servicedoor_" + part; }
}  // namespace

Zone firstfloor::ServiceDoor() {
  // Opening and refusal are clips of this one animation. The far sprites change together with
  // OpenWay, so the door looks open just when one can pass.
  const std::string DOOR = "anm_servicedoor_door";
  return {.name = "servicedoor",
          .rows = {
              PickRow{.item = "broom", .room = {Erase(Afar("broom"))}, .here = {Erase("spr_servicedoor_broom_over")}},
              UseRow{.item = "roomkey",
                     .look_alikes = {"stylet"},
                     .clip = {DOOR, "anm_use_key_open_door"},
                     .room = {Erase(Afar("door")), Reveal(Afar("op_door")), OpenWay("grm_firstfloor_servantsroom")},
                     .refusal = {{"xx_door4", Plays(DOOR, "anm_door_hh")}}},
          }};
}
