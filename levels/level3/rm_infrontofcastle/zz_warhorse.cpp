// The captain's horse with its two bags, the surgeon's and his own.
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"

Zone infrontofcastle::Warhorse() {
  const std::string AFAR = "spr_infrontofcastle_warhorse_", POUCH = "anm_warhorse_bag", BAG = "anm_warhorse_bag2";
  return {.name = "warhorse",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{23},
              EventRow{.event = "use_flamesymbol", .here = {Erase("warhorse_cave_fire")}},
              PickRow{"balm"},
              PickRow{"emerald3"},
              UseRow{.item = "medicinesymbol",
                     .play = Plays(BAG, "anm_amulet"),
                     .room = {Put(AFAR + "open_bag", {.alp = 1}), Erase(AFAR + "close_bag")},
                     .here = {Enable("spr_warhorse_bandage"), LastFrame(BAG, "anm_amulet")},
                     .refusal = {{"xx_bag", Plays(BAG, "anm_xx_bag")}}},
              PickRow{.item = "bandage", .room = {Erase(AFAR + "bandage")}},
              UseRow{.item = "beltbagkey",
                     .play = Plays(POUCH, "anm_pouch_open"),
                     .room = {Erase(AFAR + "close_small_bag"), Put(AFAR + "op", {.alp = 1})},
                     .here = {Enable("spr_warhorse_crown"), Enable("spr_warhorse_wick"), Enable("spr_warhorse_collect"),
                              LastFrame(POUCH, "anm_pouch_open")},
                     .refusal = {{"xx_bag1", Plays(POUCH, "anm_xx_pouch")}}},
              PickRow{"crown"},
              PickRow{.item = "wick", .room = {Erase(AFAR + "eye")}},
          }};
}
