// The healer's staff: a pair of wings and two serpents, in any order, make it an emblem.
#include "levels/level3/level3_inv/level3_items.hpp"
#include "platform/platform.hpp"

namespace {
const std::string GLOW = "anm_caduceus_medicinesymbol";

UseRow Piece(std::string number, Point from, std::string picture_in_bar) {
  std::string picture = "spr_caduceus_medicinesymbol_" + number;
  return {.item = "caduceuspart" + number,
          .sound = "use_caduceuspart1_caduceus",
          .fits = {.picture = picture, .from = from, .seconds = 0.6, .scale = 1.05, .held = 0.3},
          .everywhere = {Reveal(picture_in_bar)}};
}
}  // namespace

Holder level3::Caduceus() {
  return {.name = "caduceus",
          .has_more = WhilePiecesWait(Numbered("caduceuspart", 3)),
          .rows = {
              PiecesRow{.pieces = {Piece("1", {-20, -58}, "inv_caduceus_part_2"),
                                   Piece("2", {20, -58}, "inv_caduceus_part_1"),
                                   Piece("3", {-15, -58}, "inv_caduceus_part_3")},
                        .any_place = true,
                        .sound = "glow",
                        .play = Plays(GLOW, "DoAnim"),
                        .here = {Erase("obj_caduceus_parts", GLOW)},
                        .refusal = Refusal{},
                        .refusal_texts = Numbered("bbt_caduceus_use_caduceuspart", 3)},
              YieldRow{.item = "medicinesymbol", .needs = Numbered("use_caduceuspart", 3)},
          }};
}
