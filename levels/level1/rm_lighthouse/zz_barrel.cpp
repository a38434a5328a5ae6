// The barrel, whose cover opens to the keeper's amulet.
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"

namespace {
const std::string COVER = "anm_barrel_cover";
}  // namespace

Zone lighthouse::Barrel() {
  return {
      .name = "barrel",
      .rows = {
          Coin{2},
          PickRow{.item = "pen1",
                  .counts_as = "pen1",
                  .counter = "txt_inv_pen_1_count",
                  .room = {Erase("spr_lighthouse_barrel_pen")}},
          UseRow{.item = "keepersamulet",
                 .look_alikes = {"magictalisman"},
                 .takes = {"pen1"},
                 .clip = {COVER, "cover_open"},
                 .room = {Reveal("spr_lighthouse_barrel_cover_open"), Erase("spr_lighthouse_barrel_cover")},
                 .here = {Enable("spr_barrel_lockpick")},
                 .refusal = {{"xx_metal_cover", Plays(COVER, "hh")}}},
          PickRow{"lockpick"},
          ReactionRow{
              "corkscrew", "bbt_barrel_inside", {.sound = "xx_bottle", .text = "bbt_lighthouse_use_corkscrew_wrong"}},
      }};
}
