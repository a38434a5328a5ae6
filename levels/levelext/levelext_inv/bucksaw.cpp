// The saw's frame: the rusty blade goes in, and the whetstone makes it bite.
#include "levels/levelext/levelext_inv/levelext_items.hpp"
#include "shared/progress.hpp"

namespace {
const std::string FITTING = "anm_bucksaw_set_up", HONING = "anm_bucksaw_sharp";
}  // namespace

// Blade, hone and finished saw follow one another through needs. The blade's row reveals HONING,
// the hone's row plays its clip on it, and taking the saw erases it, so the three rows share that
// picture. has_more goes by the hone alone and ignores the blade.
Holder levelext::Bucksaw() {
  return {.name = "bucksaw",
          .has_more = [] { return IsEventDone("get_hone"); },
          .rows = {
              UseRow{.item = "sawblade",
                     .look_alikes = {"lace"},
                     .play = Plays(FITTING, "DoAnim"),
                     .everywhere = {Erase("spr_inv_bucksaw"), Reveal("inv_bucksaw_blunt")},
                     .here = {Erase(FITTING), Reveal(HONING), Enable("obj_bucksaw_use_hone")}},
              UseRow{.item = "hone",
                     .needs = {"use_sawblade"},
                     .clip = {HONING, "DoAnim"},
                     .everywhere = {Erase("inv_bucksaw_blunt"), Reveal("inv_bucksaw_sharp")}},
              YieldRow{.item = "sharpsaw", .needs = {"use_hone"}, .everywhere = {Erase(HONING)}},
          }};
}
