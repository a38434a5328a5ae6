// The broken badge: three pieces, in any order, and it is a vassal's again.
#include "levels/level2/level2_inv/level2_items.hpp"
#include "platform/platform.hpp"

namespace {
const std::string SPARKLE = "gfx_vassalbadge_vampirevassalbadge";

Act Settle(std::string picture) {
  Animate(picture, Key::alp, {{0, 0}, {0.3, 1}});
  co_await Moved(picture, Key::scale_xy, At{0, 1.04}, At{0.7, 1});
}

UseRow Piece(std::string number) {
  std::string picture = "spr_vassalbadge_amulet" + number;
  return {.item = "badgepart" + number,
          .sound = "use_badgepart1_vassalbage",
          .play = [=] { return Settle(picture); },
          .here = {Put(picture, {.alp = 1})}};
}
}  // namespace

Holder level2::VassalBadge() {
  return {
      .name = "vassalbadge",
      .has_more = WhilePiecesWait(Numbered("badgepart", 3)),
      .rows = {
          PiecesRow{.pieces = {Piece("1"), Piece("2"), Piece("3")},
                    .sound = "light2",
                    .play = Plays("anm_vassalbadge_vampirevassalbadge", "DoAnim"),
                    // From here on the four are one picture, which leaves as one.
                    .here = {Offer("spr_vassalbadge_vampirevassalbadge"), Offer(SPARKLE),
                             Erase("obj_vassalbadge_parts", "anm_vassalbadge_vampirevassalbadge")},
                    .refusal = Refusal{},
                    .refusal_texts = Numbered("bbt_vassalbadge_use_badgepart", 3)},
          PickRow{.item = "vampirevassalbadge", .needs = Numbered("use_badgepart", 3), .everywhere = {Erase(SPARKLE)}},
      }};
}
