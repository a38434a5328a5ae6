// The plate in the floor. The dungeon's key lifts it from the weights that move the stair.
#include "levels/common/ways/gates.hpp"
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"

Zone firstfloor::FloorPlate() {
  const std::string AFAR = "spr_firstfloor_floorplate_", KEYHOLE = "anm_floorplate_use_item",
                    PUZZLE_GATE = "gmg_firstfloor_floor";
  return {.name = "floorplate",
          .rows = {
              PickRow{.item = "metaldog", .room = {Erase(AFAR + "metaldog")}},
              PickRow{.item = "brilliantasherah", .room = {Erase(AFAR + "part")}},
              UseRow{.item = "dungeonkey",
                     .play = Plays(KEYHOLE, "key"),
                     .room = {Erase(AFAR + "cover"), Reveal(AFAR + "aside"), Offer(PUZZLE_GATE)},
                     .here = {LastFrame(KEYHOLE, "key")},
                     .then = [] { GotoMg("floor"); },
                     .refusal = {{"xx_stone_plate1", Plays(KEYHOLE, "hh")}}},
              EventRow{.event = "win_floor", .room = {Erase(PUZZLE_GATE)}},
          }};
}
