// The grating with the sea behind it. It doesn't lift; not tonight.
#include "levels/level2/rm_secretdungeon/secretdungeon_zones.hpp"

namespace {
Act Heave() {
  Nudges("spr_liftinggrid_grill_grillshad", {-2, 4})();
  return Nudges("spr_liftinggrid_grill_grill", {0, -4})();
}
}  // namespace

Zone secretdungeon::LiftingGrid() {
  return {
      .name = "liftinggrid",
      .stays = true,
      .rows = {PickRow{.item = "carvedfaucet", .room = {Erase("spr_secretdungeon_tap")}},
               RemarkRow{"obj_liftinggrid_use", {.sound = "xx_lattice1", .play = Heave, .text = "bbt_liftinggrid_use"}},
               ReactionRow{"flameblade", "obj_liftinggrid_use", {"xx_lattice1"}}}};
}
