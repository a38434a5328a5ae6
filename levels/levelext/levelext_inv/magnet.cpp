// The magnet: tied to a lace, it reaches further than an arm.
#include "levels/levelext/levelext_inv/levelext_items.hpp"

namespace {
const std::string BARE = "anm_magnet_click_rope", TYING = "anm_magnet_use_rope";
}  // namespace

// The tying clip takes the place of the bare magnet, and afterwards both pictures are erased, so
// that what remains is the magnetonlace, which waits for use_lace.
Holder levelext::Magnet() {
  return {.name = "magnet",
          .rows = {
              UseRow{.item = "lace",
                     .play = StandsIn(TYING, "DoAnim", {BARE}),
                     .everywhere = {Erase("spr_inv_magnet"), Reveal("inv_magnet_tied")},
                     .here = {Erase(BARE, TYING)},
                     .refusal = {{.sound = "xx_rope", .play = Plays(BARE, "DoAnim"), .text = "bbt_magnet_use_lace"}}},
              YieldRow{.item = "magnetonlace", .needs = {"use_lace"}},
          }};
}
