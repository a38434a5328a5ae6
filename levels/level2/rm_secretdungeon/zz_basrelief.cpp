// The Relief, warm at its cracks. With its three pieces back it is a puzzle, and behind that lies the flame blade.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/level2/rm_secretdungeon/basrelief_puzzle.hpp"
#include "levels/level2/rm_secretdungeon/secretdungeon_zones.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Leads from the gaps in the relief to the blade behind it. The three heads light the arrow
// buttons, the puzzle row waits for all three use events, mixes the tiles and hands over to the
// puzzle, and the win clears the board and enables the blade. The beater's row stands apart from
// this: it breaks a stone that covers pictogram4. The buttons' color tells the stage, 0.35 when
// they are dead and 1 when they work.
const std::string BUTTONS = "obj_basrelief_button", STONE = "anm_basrelief_stone";
// The prefix is the room's and doesn't name the zone, so a part's name has to be unique in the
// whole room.
std::string Afar(const std::string& part) { return "spr_secretdungeon_" + part; }

// Piece and place are numbered differently: piece 1 fits head 2 and piece 2 head 1, while piece 3
// fits head 3. The far slot goes by the head.
UseRow Head(std::string part, std::string head, Point from) {
  return {.item = "basreliefpart" + part,
          .sound = "use_basreliefpart1_secretdungeon",
          .fits = {"spr_basrelief_head" + head, from},
          .room = {Erase(Afar("slot_" + head))}};
}

// Ends at 1 after 0.3 seconds, the color that the pieces' .here also sets, together with input.
Act LightButtons() { co_await Moved(BUTTONS, Key::color_rgb, At{0, 0.35}, At{0.3, 1}); }
}  // namespace

Zone secretdungeon::Basrelief() {
  // From afar, "tiles" gives way to "tiles_mg" and "buttons" while the puzzle is open, and the win
  // conceals those two. The tiles don't lie ready, because ShuffleBasrelief must first bring them
  // into the order the puzzle starts with. The beater is kept for use_beater3.
  return {.name = "basrelief",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "pictogram1", .room = {Erase(Afar("pent2"))}},
              PiecesRow{.pieces = {Head("1", "2", {-10, -5}), Head("2", "1", {-5, -5}), Head("3", "3", {10, -5})},
                        .target = "obj_basrelief_use_basreliefpart",
                        .play = LightButtons,
                        .room = {Erase(Afar("tiles")), Opaque(Afar("tiles_mg"), Afar("buttons"))},
                        .here = {Put(BUTTONS, {.color_r = 1, .color_g = 1, .color_b = 1, .input = true}),
                                 Conceal("obj_basrelief_gaps"), Erase("bbt_basrelief_arrows")},
                        .refusal = {{"xx_stone_plate_movement", Nudges("obj_basrelief_fields", {-1, 0})}},
                        .refusal_texts = Numbered("bbt_basrelief_use_basreliefpart", 3)},
              PuzzleRow{.puzzle = BasreliefPuzzle(),
                        .needs = Numbered("use_basreliefpart", 3),
                        .lies_ready = false,
                        .before = ShuffleBasrelief,
                        .room = {Conceal(Afar("tiles_mg"), Afar("buttons"))},
                        .here = {Erase("obj_basrelief_fields", "anm_basrelief_mmg"),
                                 Put(BUTTONS, {.color_r = 0.35, .color_g = 0.35, .color_b = 0.35, .input = false}),
                                 Enable("spr_basrelief_flameblade")},
                        .then = [] { PlayMusEnv("danger_moment_2_mus"); }},
              PickRow{.item = "flameblade",
                      .room = {Erase("anm_secretdungeon_sword")},
                      .here = {Erase("anm_basrelief_lights")}},
              UseRow{.item = "beater",
                     .kept_for = "use_beater3",
                     .play = Plays(STONE, "use_hammer"),
                     .room = {Erase(Afar("close"))},
                     .here = {Enable("spr_basrelief_pictogram4"), Erase(STONE)},
                     .refusal = {{"xx_rock_stress", Plays(STONE, "hh_stone")}}},
              PickRow{.item = "pictogram4", .room = {Erase(Afar("pent"))}},
          }};
}
