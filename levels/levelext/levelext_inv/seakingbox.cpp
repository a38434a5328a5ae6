// The Sea King's box: with the black diamond back in his crown he gives up the prisoner's emblem.
#include "levels/levelext/levelext_inv/levelext_items.hpp"

namespace {
const std::string BOX = "anm_seakingbox_box";
}  // namespace

Holder levelext::SeaKingBox() {
  return {
      .name = "seakingbox",
      .rows = {
          UseRow{.item = "blackdiamond",
                 .clip = {BOX, "cover_open"},
                 .everywhere = {Erase("spr_inv_seakingbox"), Reveal("inv_seakingbox_open", "inv_seakingbox_emblem")},
                 .refusal =
                     {{.sound = "xx_casket1", .play = Plays(BOX, "hh"), .text = "bbt_seakingbox_use_blackdiamond"}}},
          YieldRow{.item = "prisonersemblem", .needs = {"use_blackdiamond"}},
      }};
}
