// The rubble against the hall's door: keg, wick and fire, in this order.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"

namespace {
std::string Afar(const std::string& part) { return "spr_castleonfire_debris_" + part; }
}  // namespace

Zone castleonfire::Debris() {
  const std::string STONES = "anm_debris_anm_stone_xx", KEG = "anm_debris_anm_barrel", WICK = "anm_debris_anm_wick",
                    FLAME = "anm_debris_anm_firebrand_burn";
  return {.name = "debris",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "vampiresymbol1", .room = {Erase(Afar("amulet"))}},
              UseRow{.item = "gunpowderbarrel",
                     .play = StandsIn(KEG, "anm_barrel", {STONES}),
                     .room = {Opaque(Afar("barell"))},
                     .here = {Offer("obj_debris_use_wick"), Erase(KEG, STONES), Opaque(WICK)},
                     .refusal = {{"xx_rock", Plays(STONES, "anm_stone_xx")}}},
              UseRow{.item = "wick",
                     .needs = {"use_gunpowderbarrel"},
                     .play = Plays(WICK, "anm_wick"),
                     .room = {Opaque(Afar("wick"))},
                     .here = {Offer("obj_debris_use_firebrand"), Erase(WICK), Opaque(FLAME)}},
              UseRow{.item = "firebrand",
                     .needs = {"use_wick"},
                     .play = Plays(FLAME, "anm_firebrand_burn"),
                     .room = {Erase("obj_castleonfire_debris1")}},
          }};
}
