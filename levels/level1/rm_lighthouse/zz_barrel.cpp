// The barrel, whose cover opens to the keeper's amulet.
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"

namespace {
const std::string COVER = "anm_barrel_cover";

Act LiftCover() {
  Take("pen1");  // it lies on it
  co_await Clip(COVER, "cover_open");
}
}  // namespace

Zone lighthouse::Barrel() {
  return {.name = "barrel",
          .rows = {
              Coin{2},
              PickRow{.item = "pen1",
                      .counts_as = "pen1",
                      .counter = "txt_inv_pen_1_count",
                      .room = {Erase("spr_lighthouse_barrel_pen")}},
              UseRow{.item = "keepersamulet",
                     .play = LiftCover,
                     .room = {Reveal("spr_lighthouse_barrel_cover_open"), Erase("spr_lighthouse_barrel_cover")},
                     .here = {Enable("spr_barrel_lockpick"), LastFrame(COVER, "cover_open")},
                     .refusal = {{"xx_metal_cover", Plays(COVER, "hh")}}},
              PickRow{.item = "lockpick"},
          }};
}
