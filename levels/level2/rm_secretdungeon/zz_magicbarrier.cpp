// The Barrier before the treasury, a sheet of humming glass. Mother's wand undoes it.
#include "levels/level2/rm_secretdungeon/secretdungeon_zones.hpp"
#include "shared/interface/overlays.hpp"

Zone secretdungeon::MagicBarrier() {
  const std::string GLASS = "anm_magicbarrier_light";
  return {.name = "magicbarrier",
          .frame = UNDER_FRAME,
          .rows = {
              Ambience{.sound = "magicbarrier_env", .until = "use_magicwand"},
              PickRow{.item = "blackbutterfly", .room = {Erase("spr_secretdungeon_butterfly")}},
              UseRow{.item = "magicwand",
                     .clip = {GLASS, "open"},
                     .room = {OpenWay("grm_secretdungeon_treasury"), Erase("anm_secretdungeon_magicbarrier")},
                     .then = [] { KeyTaskDone("sneak_treasury"); },
                     .refusal = {{"xx_magicbarrier", Plays(GLASS, "hh"), Loop(GLASS, "light")}}},
          }};
}
