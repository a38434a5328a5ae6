// The rubble against the hall's door: keg, wick and fire, in this order.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"

Zone castleonfire::Debris() {
  const std::string AFAR = "spr_castleonfire_debris_", STONES = "anm_debris_anm_stone_xx",
                    KEG = "anm_debris_anm_barrel", WICK = "anm_debris_anm_wick",
                    FLAME = "anm_debris_anm_firebrand_burn";
  return {.name = "debris",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "vampiresymbol1", .room = {Erase(AFAR + "amulet")}},
              UseRow{.item = "gunpowderbarrel",
                     .play = StandsIn(KEG, "anm_barrel", {STONES}),
                     .room = {Put(AFAR + "barell", {.alp = 1})},
                     .here = {Offer("obj_debris_use_wick"), Erase(KEG, STONES), Put(WICK, {.alp = 1})},
                     .refusal = {{"xx_rock", Plays(STONES, "anm_stone_xx")}}},
              UseRow{.item = "wick",
                     .needs = {"use_gunpowderbarrel"},
                     .play = Plays(WICK, "anm_wick"),
                     .room = {Put(AFAR + "wick", {.alp = 1})},
                     .here = {Offer("obj_debris_use_firebrand"), Erase(WICK), Put(FLAME, {.alp = 1})},
                     .refusal = Refusal{}},
              UseRow{.item = "firebrand",
                     .needs = {"use_wick"},
                     .play = Plays(FLAME, "anm_firebrand_burn"),
                     .room = {Erase("obj_castleonfire_debris1")},
                     .refusal = Refusal{}},
          }};
}
