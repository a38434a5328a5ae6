// The atomiser: its cap comes off, the sleeping potion goes in, and the cap goes on again.
#include "levels/level3/level3_inv/level3_items.hpp"

namespace {
// SHUT is seen until the cap is clicked, OPEN from then until the potion is in. Each is erased by
// the step that ends its turn.
const std::string SHUT = "anm_pulverizer_old", OPEN = "anm_pulverizer_new";
}  // namespace

// The click enables the potion's target, the potion needs that click, and the filled pulverizer
// needs the potion. A potion brought too early meets obj_pulverizer_clk_bad. The picture in the
// bar goes in step: spr_inv_pulverizer, then open, then full.
Holder level3::Pulverizer() {
  return {.name = "pulverizer",
          .rows = {
              ClickRow{.name = "bad",
                       .event = "clk_pulverizer",
                       .sound = "clk_pulverizer",
                       .play = Plays(SHUT, "anm_old_open"),
                       .everywhere = {Erase("spr_inv_pulverizer"), Reveal("inv_pulverizer_open"),
                                      Unless("get_sleepingpotion", {NoPlus("pulverizer")})},
                       .here = {Erase(SHUT), Opaque(OPEN), Enable("obj_pulverizer_use_sleepingpotion")}},
              ReactionRow{"sleepingpotion", "obj_pulverizer_clk_bad", {}},
              UseRow{.item = "sleepingpotion",
                     .needs = {"clk_pulverizer"},
                     .play = Plays(OPEN, "anm_new_spray"),
                     .everywhere = {Erase("inv_pulverizer_open"), Reveal("inv_pulverizer_full")},
                     .here = {Erase(OPEN)}},
              YieldRow{.item = "sleepingpotionpulverizer", .needs = {"use_sleepingpotion"}},
          }};
}
