// The portrait without a face: glue, a brush and the pieces mend it, and behind it lies the safe's code.
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/levelext/rm_redbeardhouse/portrait_puzzle.hpp"
#include "levels/levelext/rm_redbeardhouse/redbeardhouse_zones.hpp"

namespace {
const std::string FRAME = "spr_portrait_frame", GLUE = "anm_portrait_glue", BRUSH = "anm_portrait_brush",
                  SHELF = "obj_portrait_pieces", SWING = "anm_portrait_open";

Act Rattle() {
  Set(FRAME, {.alp = 0});
  Set(SWING, {.alp = 1});
  co_await Clip(SWING, "port_hh");
  Set(FRAME, {.alp = 1});
  Set(SWING, {.alp = 0});
}
}  // namespace

Zone redbeardhouse::Portrait() {
  const Refusal RATTLES{"xx_wood_frame", Rattle};
  return {.name = "portrait",
          .rows = {
              PickRow{.item = "buckle", .room = {Erase(Afar("zz_portrait_buckle"))}},
              UseRow{.item = "glue",
                     .play = Plays(GLUE, "glue"),
                     .room = {Reveal(Afar("zz_portrait_lump"))},
                     .here = {Enable("obj_portrait_use_brush"), Opaque(BRUSH), Erase(GLUE)}},
              ReactionRow{"brush", "obj_portrait_use_glue", RATTLES},
              UseRow{.item = "brush",
                     .needs = {"use_glue"},
                     .clip = {BRUSH, "brush"},
                     .room = {Erase(Afar("zz_portrait_lump")), Reveal(Afar("zz_portrait_glue"))},
                     .refusal = RATTLES},
              UseRow{.item = "pieces",
                     .fits = {SHELF, {0, -70}, 0.7},
                     .room = {Reveal(Afar("zz_portrait_part"))},
                     .here = {Put(SHELF, {.input = true})},
                     .refusal = RATTLES},
              PuzzleRow{.puzzle = PortraitPuzzle(),
                        .needs = {"use_brush", "use_pieces"},
                        .hint = "obj_portrait_mmg",
                        .room = {Erase(Afar("zz_portrait_part"), Afar("zz_portrait_picture"), Afar("zz_portrait_glue")),
                                 Reveal(Afar("zz_portrait_op"))},
                        .here = {Erase(FRAME, SHELF, "obj_portrait_pieces_used", BRUSH), Opaque(SWING),
                                 LastFrame(SWING, "open"), Enable("spr_portrait_safecode")}},
              PickRow{.item = "safecode", .room = {Erase(Afar("zz_portrait_code"))}},
          }};
}
