// The statue's base has two lockers: one for sword and shield, one for the scales.
#include "levels/level3/rm_harbor/harbor_zones.hpp"

namespace {
// Builds the table of the statue's base, with a left and a right locker that open separately. The
// left one needs both weapon pieces, which Weapon describes and PiecesRow collects; the right one
// needs both justice pieces and runs HangScales. Opening a locker enables what lies in it, and
// later rows let that be picked up and erase it from the harbour's picture.
const std::string LEFT = "anm_statuebase_close_left", RIGHT = "anm_statuebase_close_right";
std::string Afar(const std::string& part) { return "spr_harbor_statuebase_" + part; }

// Weapon("1", "sword") makes a row for "powersymbolpiece1" that fits in
// "spr_statuebase_sword_part" and reveals "spr_harbor_statuebase_sword". The sound is the same for
// both numbers.
UseRow Weapon(std::string number, std::string picture) {
  return {.item = "powersymbolpiece" + number,
          .sound = "use_powersymbolpiece1_harbor",
          .fits = {"spr_statuebase_" + picture + "_part", {5, -20}, 0.6},
          .room = {Reveal(Afar(picture))}};
}

// Both scales start from the same offset and at the same scale of 0.6, and the locker's clip waits
// for the second one. The inlays are locals of the coroutine, so they last until that clip is
// over.
Act HangScales() {
  constexpr Point FROM{15, -20};
  Inlay first{"spr_statuebase_scales_1", FROM, 0.6}, second{"spr_statuebase_scales_2", FROM, 0.6};
  // Not awaited, so that both scales move at the same time. With a co_await here they would be
  // hung one after the other.
  FitIn(first);
  co_await FitIn(second);
  co_await Clip(RIGHT, "anm_libra_open");
}
}  // namespace

// The scales' row uses one item, "justicesymbolpiece", for two finds, so .needs names both
// pick-ups and .target is written out with its own number. Its .here erases the two inlays that
// HangScales fitted in, together with the closed door. The 2 given to Numbered matches the two
// weapon pieces and has to change with them.
Zone harbor::StatueBase() {
  return {.name = "statuebase",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "guardenersymbol", .room = {Erase(Afar("guardenersymbol"))}},
              PickRow{.item = "skull", .room = {Erase(Afar("skull"))}},
              PiecesRow{.pieces = {Weapon("1", "sword"), Weapon("2", "shield")},
                        .sound = "slide_stone_plate2",
                        .play = Plays(LEFT, "anm_weapons_open"),
                        .room = {Erase("obj_harbor_statuebase_left")},
                        .here = {Enable("spr_statuebase_crossswords"), Erase(LEFT)},
                        .refusal = {{"xx_stone_plate3", Plays(LEFT, "anm_xx_weapons")}},
                        .refusal_texts = Numbered("bbt_statuebase_use_powersymbolpiece", 2)},
              ReactionRow{"billhook", "obj_statuebase_use_powersymbolpiece1", {}},
              PickRow{.item = "crossswords", .everywhere = {Plus("smithbag")}, .room = {Erase(Afar("crossswords"))}},
              UseRow{.item = "justicesymbolpiece",
                     .target = "obj_statuebase_use_justicesymbolpiece1",
                     .needs = {"get_justicesymbolpiece1", "get_justicesymbolpiece2"},
                     .sound = "use_justicesymbolpiece1_harbor",
                     .play = HangScales,
                     .room = {Erase(Afar("cover_1"))},
                     .here = {Enable("spr_statuebase_package", "spr_statuebase_manportrait"),
                              Erase(RIGHT, "spr_statuebase_scales_1", "spr_statuebase_scales_2")},
                     .refusal = {{.sound = "xx_stone_plate3",
                                  .play = Plays(RIGHT, "anm_xx_libra"),
                                  .text = "bbt_statuebase_use_justicesymbolpiece1"}}},
              PickRow{.item = "package", .room = {Erase(Afar("package"))}},
              PickRow{.item = "manportrait", .room = {Erase(Afar("manportrait"))}},
          }};
}
