// The triptych: three painted doors, each with a lock of its own and a note behind it.
#include "levels/level1/rm_corridor/corridor_zones.hpp"

namespace {
// Builds the zone of the three painted doors. They can be opened in any order: the leader's and
// the queen's by one item each, the king's by two emblems. Each opening enables what lies behind
// the door, an item to pick up and a note. Numbers of objects and clips do not match: QUEENS is
// "door1" but plays "door3_open", and KINGS is "door3" but plays "door1_pen".
const std::string QUEENS = "anm_tryptich_door1", LEADERS = "anm_tryptich_door2", KINGS = "anm_tryptich_door3";
std::string Afar(const std::string& part) { return "spr_corridor_triptych_" + part; }

// The number is that of the picture from afar, which follows the clips and not the objects: "1"
// for KINGS, "2" for LEADERS, "3" for QUEENS.
States OpenFromAfar(std::string number) {
  return {Erase(Afar("picture_" + number)), Opaque(Afar("picture_" + number + "_open"))};
}

// "flag" gives the item "flagsymbol", the fitted picture "spr_triptych_flag" and, from afar,
// "spr_corridor_triptych_flag".
UseRow Emblem(std::string name) {
  return {.item = name + "symbol",
          .sound = "use_leadercrest_corridor",
          .fits = {"spr_triptych_" + name},
          .room = {Reveal(Afar(name))}};
}
}  // namespace

// Once both emblems are in, the king's row erases their close-up pictures, since the door they
// were set on has swung open.
Zone corridor::Triptych() {
  return {.name = "triptych",
          .stays = true,
          .rows = {
              Coin{7, ""},
              PickRow{.item = "signet", .room = {Erase(Afar("ring"))}},

              UseRow{.item = "leadercrest",
                     .sound = "use_leadercrest_corridor1",
                     .clip = {LEADERS, "door2_open"},
                     .room = OpenFromAfar("2"),
                     .here = {Enable("spr_triptych_rune1", "spr_triptych_book")},
                     .refusal = {{"xx_cabinet_door", Plays(LEADERS, "door2")}}},
              PickRow{.item = "rune1", .room = {Erase(Afar("rune"))}},
              Note{"book"},

              PiecesRow{.pieces = {Emblem("flag"), Emblem("crown")},
                        .sound = "cabinet_door_open",
                        .clip = {KINGS, "door1_pen"},
                        .room = OpenFromAfar("1"),
                        .here = {Enable("spr_triptych_ghoulfigurine", "spr_triptych_scroll"),
                                 Erase("spr_triptych_flag", "spr_triptych_crown")},
                        .refusal = {{"xx_cabinet_door", Plays(KINGS, "door1")}},
                        .refusal_texts = {"bbt_triptych_use_crownsymbol", "bbt_triptych_use_flagsymbol"}},
              PickRow{.item = "ghoulfigurine", .room = {Erase(Afar("figure"))}},
              Note{"scroll"},

              UseRow{.item = "queensymbol",
                     .sound = "use_leadercrest_corridor1",
                     .clip = {QUEENS, "door3_open"},
                     .room = OpenFromAfar("3"),
                     .here = {Enable("spr_triptych_moonsign", "spr_triptych_letter")},
                     .refusal = {{"xx_cabinet_door", Plays(QUEENS, "door3")}}},
              PickRow{.item = "moonsign", .room = {Erase(Afar("moonsign"))}},
              Note{"letter"},
          }};
}
