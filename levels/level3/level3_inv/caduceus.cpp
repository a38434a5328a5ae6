// The healer's staff: a pair of wings and two serpents, in any order, make it an emblem.
#include "levels/level3/level3_inv/level3_items.hpp"
#include "platform/platform.hpp"

namespace {
const std::string GLOW = "anm_caduceus_medicinesymbol", SPARKLE = "gfx_caduceus_medicinesymbol";

Act SlideOn(std::string picture, Point from) {
  Animate(picture, Key::alp, {{0, 0}, {0.3, 1}});
  Animate(picture, Key::scale_xy, {{0, 1.05}, {0.3, 1.05}, {0.6, 1}});
  Animate(picture, Key::pos_xy, {{0, from}, {0.3, from}, {0.6, {0, 0}}}, {.relative = true});
  co_await Wait(0.6);
}

UseRow Piece(std::string number, Point from, std::string picture_in_bar) {
  std::string picture = "spr_caduceus_medicinesymbol_" + number;
  return {.item = "caduceuspart" + number,
          .sound = "use_caduceuspart1_caduceus",
          .play = [=] { return SlideOn(picture, from); },
          .everywhere = {Reveal(picture_in_bar)},
          .here = {Put(picture, {.alp = 1})}};
}
}  // namespace

Holder level3::Caduceus() {
  return {
      .name = "caduceus",
      .has_more = WhilePiecesWait(Numbered("caduceuspart", 3)),
      .rows = {
          PiecesRow{
              .pieces = {Piece("1", {-20, -58}, "inv_caduceus_part_2"), Piece("2", {20, -58}, "inv_caduceus_part_1"),
                         Piece("3", {-15, -58}, "inv_caduceus_part_3")},
              .sound = "glow",
              .play = Plays(GLOW, "DoAnim"),
              .here = {Erase("obj_caduceus_parts", GLOW), Offer("spr_caduceus_medicinesymbol"), Offer(SPARKLE)},
              .refusal = Refusal{},
              .refusal_texts = Numbered("bbt_caduceus_use_caduceuspart", 3)},
          PickRow{.item = "medicinesymbol", .needs = Numbered("use_caduceuspart", 3), .everywhere = {Erase(SPARKLE)}},
      }};
}
