// The plate in the floor. The dungeon's key lifts it from the weights that move the stair.
#include "levels/common/ways/gates.hpp"
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"

namespace {
// Lists two things to pick up, the use of the key and the end of the puzzle below. The key moves
// the cover aside, offers the gate to the puzzle and goes straight there; win_floor erases that
// gate again.
std::string Afar(const std::string& part) { return "spr_firstfloor_floorplate_" + part; }
}  // namespace

Zone firstfloor::FloorPlate() {
  // The row that offers the gate and the one that erases it must name the same object, so its name
  // is kept once.
  const std::string KEYHOLE = "anm_floorplate_use_item", PUZZLE_GATE = "gmg_firstfloor_floor";
  return {.name = "floorplate",
          .rows = {
              PickRow{.item = "metaldog", .room = {Erase(Afar("metaldog"))}},
              PickRow{.item = "brilliantasherah", .room = {Erase(Afar("part"))}},
              UseRow{.item = "dungeonkey",
                     .look_alikes = {"roomkey", "stylet", "ankh"},
                     .clip = {KEYHOLE, "key"},
                     .room = {Erase(Afar("cover")), Reveal(Afar("aside")), Offer(PUZZLE_GATE)},
                     .then = [] { GotoMg("floor"); },
                     .refusal = {{"xx_stone_plate1", Plays(KEYHOLE, "hh")}}},
              EventRow{.event = "win_floor", .room = {Erase(PUZZLE_GATE)}},
          }};
}
