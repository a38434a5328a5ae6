// The Barrier before the treasury, a sheet of humming glass. Mother's wand undoes it.
#include "levels/common/help/texts.hpp"
#include "levels/level2/rm_secretdungeon/secretdungeon_zones.hpp"
#include "shared/interface/overlays.hpp"

namespace {
// Keeps the barrier humming until the wand is used, then opens the way to the treasury and removes
// the barrier from the room. LetThrough comes last and closes the task sneak_treasury, which the
// room's distraction scene added.
void LetThrough() {
  ShowBbt("bbt_magicbarrier_use_magicwand_after");
  KeyTaskDone("sneak_treasury");
}
}  // namespace

Zone secretdungeon::MagicBarrier() {
  // One animation has three parts: "open" for the wand, "hh" for a refusal, and the loop "light",
  // to which it returns after the refusal.
  const std::string GLASS = "anm_magicbarrier_light";
  return {.name = "magicbarrier",
          .frame = UNDER_FRAME,
          .rows = {
              Ambience{.sound = "magicbarrier_env", .until = "use_magicwand"},
              PickRow{.item = "blackbutterfly", .room = {Erase("spr_secretdungeon_butterfly")}},
              UseRow{.item = "magicwand",
                     .look_alikes = {"beater", "flameblade"},
                     .clip = {GLASS, "open"},
                     .room = {OpenWay("grm_secretdungeon_treasury"), Erase("anm_secretdungeon_magicbarrier")},
                     .then = LetThrough,
                     .refusal = {{"xx_magicbarrier", Plays(GLASS, "hh"), Loop(GLASS, "light")}}},
          }};
}
