// The fireplace's iron door, which opens to the sign of fire.
#include "levels/level2/rm_servantsroom/servantsroom_zones.hpp"

namespace {
// Describes a close-up in which firesymbol, used on the door, plays its opening clip, swaps the
// room's closed picture for the open one and gives access to bloodsuckerssymbol1. Picking that up
// clears it from the room too.
const std::string DOOR = "anm_fireplace_door";
}  // namespace

Zone servantsroom::Fireplace() {
  return {.name = "fireplace",
          .rows = {
              PickRow{.item = "bloodsuckerssymbol1", .room = {Erase("spr_servantsroom_fireplace_item")}},
              UseRow{.item = "firesymbol",
                     .takes = {"bloodsuckerssymbol1"},
                     .clip = {DOOR, "cover_open"},
                     .room = {Erase("spr_servantsroom_fireplace_cover"), Reveal("spr_servantsroom_fireplace_open"),
                              Enable("gho_servantsroom_offireplace")},
                     .refusal = {{"xx_metal_plate_latch", Plays(DOOR, "cover_hh")}}},
          }};
}
