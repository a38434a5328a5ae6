// The atomiser: its cap comes off, the sleeping potion goes in, and the cap goes on again.
#include "levels/level3/level3_inv/level3_items.hpp"

namespace {
const std::string SHUT = "anm_pulverizer_old", OPEN = "anm_pulverizer_new",
                  SPARKLE = "gfx_pulverizer_sleepingpotionpulverizer";
}

Holder level3::Pulverizer() {
  return {
      .name = "pulverizer",
      .rows = {
          ClickRow{.name = "bad",
                   .event = "clk_pulverizer",
                   .sound = "clk_pulverizer",
                   .play = Plays(SHUT, "anm_old_open"),
                   .everywhere = {Erase("spr_inv_pulverizer"), Reveal("inv_pulverizer_open"),
                                  Unless("get_sleepingpotion", {NoPlus("pulverizer")})},
                   .here = {Erase(SHUT), Put(OPEN, {.alp = 1}), Enable("obj_pulverizer_use_sleepingpotion")}},
          UseRow{.item = "sleepingpotion",
                 .needs = {"clk_pulverizer"},
                 .play = Plays(OPEN, "anm_new_spray"),
                 .everywhere = {Erase("inv_pulverizer_open"), Reveal("inv_pulverizer_full")},
                 .here = {Erase(OPEN), Offer("spr_pulverizer_sleepingpotionpulverizer"), Offer(SPARKLE)},
                 .refusal = Refusal{}},
          PickRow{.item = "sleepingpotionpulverizer", .needs = {"use_sleepingpotion"}, .everywhere = {Erase(SPARKLE)}},
      }};
}
