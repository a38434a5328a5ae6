// Redbeard's door, which his signet unseals.
#include "levels/levelext/rm_piratesettlement/piratesettlement_zones.hpp"

// Describes a door with two things to pick up beside it. The captainsignet plays the opening clip
// in place of the shut door, opens the way to Redbeard's house and swaps the door's picture in the
// room's view. A refusal plays the shut door's own animation instead.
Zone piratesettlement::EntranceToHouse() {
  const std::string DOOR = "anm_entrancetohouse_door", OPENING = "anm_entrancetohouse_door_open";
  return {.name = "entrancetohouse",
          .rows = {
              PickRow{.item = "smallaxe", .room = {Erase(Afar("entrancetohouse_axe"))}},
              PickRow{.item = "seakingbox", .room = {Erase(Afar("entrancetohouse_box"))}},
              UseRow{.item = "captainsignet",
                     .look_alikes = {"smallaxe", "rapier", "cutters"},
                     .clip = {OPENING, "DoAnim", {DOOR}},
                     .room = {OpenWay("grm_piratesettlement_redbeardhouse"), Reveal(Afar("entrancetohouse_op")),
                              Erase(Afar("entrancetohouse_shut"))},
                     .refusal = {{"xx_metal_slide_med1", Plays(DOOR, "DoAnim")}}},
          }};
}
