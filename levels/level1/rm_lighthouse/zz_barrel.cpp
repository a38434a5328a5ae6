// The barrel, whose cover opens to the keeper's amulet.
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"

namespace {
// Builds the barrel's zone: the keepersamulet opens the cover, and only then can the lockpick
// inside be taken. Its far picture appears with the open cover and goes with the pick.
const std::string COVER = "anm_barrel_cover";
std::string Afar(const std::string& part) { return "spr_lighthouse_barrel_" + part; }
}  // namespace

// Opening the cover takes pen1 along, so it can't be left behind. The pen shares its count, pen1,
// and its counter with pen2 from the stall.
Zone lighthouse::Barrel() {
  return {
      .name = "barrel",
      .rows = {
          Coin{2},
          PickRow{.item = "pen1", .counts_as = "pen1", .counter = "txt_inv_pen_1_count", .room = {Erase(Afar("pen"))}},
          UseRow{.item = "keepersamulet",
                 .look_alikes = {"magictalisman"},
                 .takes = {"pen1"},
                 .clip = {COVER, "cover_open"},
                 .room = {Reveal(Afar("cover_open"), Afar("lockpick")), Erase(Afar("cover"))},
                 .here = {Enable("spr_barrel_lockpick")},
                 .refusal = {{"xx_metal_cover", Plays(COVER, "hh")}}},
          PickRow{.item = "lockpick", .room = {Erase(Afar("lockpick"))}},
          ReactionRow{
              "corkscrew", "bbt_barrel_inside", {.sound = "xx_bottle", .text = "bbt_lighthouse_use_corkscrew_wrong"}},
      }};
}
