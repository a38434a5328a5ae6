// The mug rack opens its little door once every mug is back.
#include "levels/levelext/rm_saloon/saloon_zones.hpp"

namespace {
const std::string RACK = "anm_cuphanger_cuphanger";
std::string Afar(const std::string& part) { return "spr_saloon_cuphanger_" + part; }

UseRow Mug(std::string item, std::string number, std::string clip) {
  std::string hung = "anm_cuphanger_use_cup" + number;
  return {.item = item,
          .clip = {hung, clip},
          .room = {Reveal(Afar("cup_" + number))},
          .refusal = {{"xx_cuphanger", Plays(RACK, "hh")}}};
}
}  // namespace

Zone saloon::CupHanger() {
  return {.name = "cuphanger",
          .rows = {
              PickRow{.item = "fin1", .counts_as = "fin3", .room = {Erase(Afar("fin"))}},
              PiecesRow{.pieces = {Mug("tinmug", "1", "cap2"), Mug("glassmug", "2", "cap3")},
                        .sound = "hide_open6",
                        .clip = {RACK, "open"},
                        .room = {Erase(Afar("door")), Reveal(Afar("door_op"))},
                        .here = {Enable("spr_cuphanger_curvedelement1")}},
              PickRow{.item = "curvedelement1", .room = {Erase(Afar("object"))}},
          }};
}
