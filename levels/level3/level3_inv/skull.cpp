// The silver skull: with its jaw back and a bolt through the hinge it lifts its crown and gives up the talisman.
#include "levels/level3/level3_inv/level3_items.hpp"
#include "shared/progress.hpp"

namespace {
// The refusals use these in turn: COVER moves while the jaw is missing, JAW once it hangs there
// without its bolt.
const std::string JAW = "anm_skull_skull_jaw", COVER = "anm_skull_skull_cover";
}  // namespace

// The jaw must come first: it enables the bolt's target, and the bolt needs use_jaw. The bar's
// picture gains inv_skull_1 with the jaw. The bolt then has to erase both that and spr_inv_skull
// before inv_skull_2 shows. Until the small bolt has been got, has_more is false.
Holder level3::Skull() {
  return {.name = "skull",
          .has_more = [] { return IsEventDone("get_smallbolt"); },
          .rows = {
              UseRow{.item = "jaw",
                     .look_alikes = {"horseshoe"},
                     .fits = {.picture = JAW, .from = {0, 24}},
                     .everywhere = {Reveal("inv_skull_1")},
                     .here = {Enable("obj_skull_use_smallbolt")},
                     .refusal = {{.sound = "xx_metal_skull",
                                  .play = Plays(COVER, "hh1"),
                                  .text = "bbt_skull_use_jaw",
                                  .text_last = true}}},
              UseRow{.item = "smallbolt",
                     .needs = {"use_jaw"},
                     .play = StandsIn(JAW, "open", {COVER}),
                     .everywhere = {Erase("spr_inv_skull", "inv_skull_1"), Reveal("inv_skull_2")},
                     .here = {Erase(JAW, COVER), Reveal("obj_skull_open")},
                     .refusal = {{.sound = "xx_metal_skull1",
                                  .play = Plays(JAW, "hh2"),
                                  .text = "bbt_skull_use_smallbolt",
                                  .text_last = true}}},
              YieldRow{.item = "wizardtalisman", .needs = {"use_smallbolt"}},
          }};
}
