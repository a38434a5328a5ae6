// The magnet: tied to a lace, it reaches further than an arm.
#include "levels/levelext/levelext_inv/levelext_items.hpp"

namespace {
const std::string BARE = "anm_magnet_click_rope", TYING = "anm_magnet_use_rope", SPARKLE = "gfx_magnet_magnetonlace";
}

Holder levelext::Magnet() {
  return {.name = "magnet",
          .rows = {
              UseRow{.item = "lace",
                     .play = StandsIn(TYING, "DoAnim", {BARE}),
                     .everywhere = {Erase("spr_inv_magnet"), Reveal("inv_magnet_tied")},
                     .here = {Erase(BARE, TYING), Offer("spr_magnet_magnetonlace"), Offer(SPARKLE)},
                     .refusal = {{.sound = "xx_rope", .play = Plays(BARE, "DoAnim"), .text = "bbt_magnet_use_lace"}}},
              PickRow{.item = "magnetonlace", .needs = {"use_lace"}, .everywhere = {Erase(SPARKLE)}},
          }};
}
