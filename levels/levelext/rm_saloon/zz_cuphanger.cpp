// The mug rack opens its little door once every mug is back.
#include "levels/levelext/rm_saloon/saloon_zones.hpp"

namespace {
const std::string AFAR = "spr_saloon_cuphanger_", RACK = "anm_cuphanger_cuphanger";

UseRow Mug(std::string item, std::string number, std::string clip) {
  std::string hung = "anm_cuphanger_use_cup" + number;
  return {.item = item,
          .play = StandsIn(hung, clip),
          .room = {Reveal(AFAR + "cup_" + number)},
          .here = {Put(hung, {.alp = 1}), LastFrame(hung)},
          .refusal = {{"xx_cuphanger", Plays(RACK, "hh")}}};
}
}  // namespace

Zone saloon::CupHanger() {
  return {.name = "cuphanger",
          .rows = {
              PickRow{.item = "fin1", .counts_as = "fin3", .room = {Erase(AFAR + "fin")}},
              PiecesRow{.pieces = {Mug("tinmug", "1", "cap2"), Mug("glassmug", "2", "cap3")},
                        .sound = "hide_open6",
                        .play = Plays(RACK, "open"),
                        .room = {Erase(AFAR + "door")},
                        .here = {LastFrame(RACK, "open"), Enable("spr_cuphanger_curvedelement1")}},
              PickRow{.item = "curvedelement1", .room = {Erase(AFAR + "object")}},
          }};
}
