// Marcus's table: a note to himself, and a box that only his seal opens.
#include "levels/level1/rm_tower/tower_zones.hpp"

// Builds the table's zone, where the note and the pentagram part are free to take and the sapphire
// depends on the box. The right seal enables the sapphire, which then adds to the pendant; the two
// look-alikes are named in the same row.
Zone tower::CouncillorsTable() {
  const std::string BOX = "anm_councillorstable_box";
  return {.name = "councillorstable",
          .stays = true,
          .rows = {
              Note{"note"},
              PickRow{.item = "pentagrampart3", .room = {Erase("spr_tower_table_part")}},
              UseRow{.item = "councillorsseal",
                     .look_alikes = {"signet", "leadercrest"},
                     .clip = {BOX, "anm_use_seal"},
                     .room = {Reveal("spr_tower_table_op")},
                     .here = {Enable("spr_councillorstable_sapphire")},
                     .refusal = {{"xx_drawer", Plays(BOX, "anm_hh_box")}}},
              PickRow{.item = "sapphire", .everywhere = {Plus("pendant")}},
          }};
}
