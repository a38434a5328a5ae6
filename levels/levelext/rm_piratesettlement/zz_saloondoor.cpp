// The saloon's door: the keeper's mug in three pieces uncovers a lock, and the diagram tells how to work it.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/levelext/rm_piratesettlement/piratesettlement_zones.hpp"
#include "levels/levelext/rm_piratesettlement/saloondoor_puzzle.hpp"

namespace {
// Describes a door opened in three stages. Three mug parts take off the cap, the diagram then
// unfolds the board, and solving the board opens the way to the saloon. The events of the parts
// are what the diagram needs, and the diagram's event is what the puzzle needs. The board, door
// and opening animation are the same objects that the puzzle's own code moves.
const std::string CAP = "anm_saloondoor_cap", DOOR = "spr_saloondoor_door_close", OPENING = "anm_saloondoor_door_open",
                  BOARD = "obj_saloondoor_mmg", PART = "use_saloonkeeperbadgepart";
// Afar() can't build this name, as the cups lack its "state_zz_" part.
std::string Cup(const std::string& number) { return "spr_piratesettlement_saloondoor_cup" + number; }

// The three parts differ only in their number and share one sound. Each shows its own cup in the
// room's view, and the row for the whole mug erases all three together with the plate.
UseRow MugPart(std::string number) {
  return {.item = "saloonkeeperbadgepart" + number,
          .sound = "use_saloonkeeperbadgepart1_piratesettlement",
          .fits = {"spr_saloondoor_mug_pt" + number, {50, -50}, 0.6},
          .room = {Reveal(Cup(number))}};
}
}  // namespace

// The states listed under the diagram and the puzzle repeat where their animations end: the board
// at full size without the hint, then the door on its last open frame without board or paper. A
// change to either animation's end must be made here too.
Zone piratesettlement::SaloonDoor() {
  return {.name = "saloondoor",
          .rows = {
              HalfOfTheSun("2", "saloondoor_sun_part"),
              Note{"paper"},
              PiecesRow{.pieces = {MugPart("1"), MugPart("2"), MugPart("3")},
                        .any_place = true,
                        .sound = "open_metal_smal1",
                        .play = Plays(CAP, "open"),
                        .room = {Erase(Afar("saloondoor_plate"), Cup("1"), Cup("2"), Cup("3"))},
                        .here = {Enable("obj_saloondoor_use_diagram"), Erase(CAP)},
                        .refusal = {{"xx_metal_hide_smal", Plays(CAP, "xx")}},
                        .refusal_texts = Numbered("bbt_saloondoor_" + PART, 3)},
              UseRow{.item = "diagram",
                     .needs = {PART + "1", PART + "2", PART + "3"},
                     .play = UnfoldSaloonLock,
                     .here = {Put(BOARD, {.scale_x = 1, .scale_y = 1, .input = true}), Erase("anm_saloondoor_hint")},
                     .refusal = {{"xx_door1", Shakes(DOOR, {2, 0}, 1)}}},
              PuzzleRow{.puzzle = SaloonDoorPuzzle(),
                        .needs = {"use_diagram"},
                        .lies_ready = false,
                        .hint = BOARD,
                        .room = {OpenWay("grm_piratesettlement_saloon"), Reveal(Afar("saloondoor_op")),
                                 Erase(Afar("saloondoor_shut"))},
                        .here = {Reveal(OPENING), LastFrame(OPENING), Erase(BOARD, DOOR, "spr_saloondoor_paper")}},
          }};
}
