// The fireplace's iron door, which opens to the sign of fire.
#include "levels/level2/rm_servantsroom/servantsroom_zones.hpp"

namespace {
const std::string DOOR = "anm_fireplace_door", SEARCH_GATE = "gho_servantsroom_offireplace";

Act OpenDoor() {
  Take("bloodsuckerssymbol1");
  co_await Clip(DOOR, "cover_open");
}
}  // namespace

Zone servantsroom::Fireplace() {
  return {.name = "fireplace",
          .rows = {
              PickRow{.item = "bloodsuckerssymbol1", .room = {Erase("spr_servantsroom_fireplace_item")}},
              UseRow{.item = "firesymbol",
                     .play = OpenDoor,
                     .room = {Erase("spr_servantsroom_fireplace_cover"), Reveal("spr_servantsroom_fireplace_open"),
                              Enable(SEARCH_GATE)},
                     .here = {LastFrame(DOOR, "cover_open")},
                     .refusal = {{"xx_metal_plate_latch", Plays(DOOR, "cover_hh")}}},
              EventRow{.event = "win_offireplace", .room = {Erase(SEARCH_GATE)}},
          }};
}
