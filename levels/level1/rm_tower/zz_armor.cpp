// The suit of armour, whose visor has rusted shut over a ruby.
#include "levels/level1/rm_tower/tower_zones.hpp"

// Builds the armour's zone as a chain in which one row makes the next possible. The oil can
// enables the cover, a click on the cover enables the ruby, and the ruby adds to the pendant. Each
// of these steps also changes the small picture in the room, so both views agree.
Zone tower::Armor() {
  // The oil row swaps these two clips, so a refused item shakes RUSTED, while the cover opens on
  // OILED.
  const std::string RUSTED = "anm_armor_open", OILED = "anm_armor_open2";
  return {.name = "armor",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{8},
              PickRow{.item = "pentagrampart2", .room = {Erase("spr_tower_armor_part")}},
              UseRow{.item = "oilcan",
                     .event = "use_oilcan2",
                     .play = Plays(RUSTED, "oil"),
                     .room = {Erase("spr_tower_armor_visor"), Reveal("spr_tower_armor_visor_oiled")},
                     .here = {Enable("obj_armor_clk_cover"), Reveal(OILED), Erase(RUSTED)},
                     .refusal = {{"xx_metal_smal1", Plays(RUSTED, "hh")}}},
              ClickRow{.name = "cover",
                       .sound = "open_metal_smal",
                       .clip = {OILED, "cover_open"},
                       .room = {Erase("spr_tower_armor_visor_oiled"), Reveal("spr_tower_armor_visor_open")},
                       .here = {Enable("spr_armor_ruby")}},
              PickRow{.item = "ruby", .everywhere = {Plus("pendant")}, .room = {Erase("spr_tower_armor_ruby")}},
          }};
}
