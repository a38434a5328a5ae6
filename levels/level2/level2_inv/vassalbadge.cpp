// The broken badge: three pieces, in any order, and it is a vassal's again.
#include "levels/level2/level2_inv/level2_items.hpp"
#include "platform/platform.hpp"

namespace {
UseRow Piece(std::string number) {
  std::string picture = "spr_vassalbadge_amulet" + number;
  return {.item = "badgepart" + number,
          .sound = "use_badgepart1_vassalbage",
          .fits = {.picture = picture, .seconds = 0.7, .scale = 1.04},
          .everywhere = {Opaque("inv_vassalbadge_" + number)}};
}
}  // namespace

Holder level2::VassalBadge() {
  return {.name = "vassalbadge",
          .has_more = WhilePiecesWait(Numbered("badgepart", 3)),
          .rows = {
              PiecesRow{.pieces = {Piece("1"), Piece("2"), Piece("3")},
                        .sound = "light2",
                        .play = Plays("anm_vassalbadge_vampirevassalbadge", "DoAnim"),
                        // From here on the four are one picture, which leaves as one.
                        .here = {Erase("obj_vassalbadge_parts", "anm_vassalbadge_vampirevassalbadge")},
                        .refusal = Refusal{},
                        .refusal_texts = Numbered("bbt_vassalbadge_use_badgepart", 3)},
              YieldRow{.item = "vampirevassalbadge", .needs = Numbered("use_badgepart", 3)},
          }};
}
