// The captain's horse with its two bags, the surgeon's and his own.
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"

namespace {
std::string Afar(const std::string& part) { return "spr_infrontofcastle_warhorse_" + part; }
}  // namespace

Zone infrontofcastle::Warhorse() {
  const std::string POUCH = "anm_warhorse_bag", BAG = "anm_warhorse_bag2";
  return {.name = "warhorse",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{23},
              EventRow{.event = "use_flamesymbol", .here = {Erase("warhorse_cave_fire")}},
              PickRow{.item = "balm", .room = {Erase(Afar("balm"))}},
              PickRow{.item = "emerald3", .room = {Erase(Afar("emerald3"))}},
              UseRow{.item = "medicinesymbol",
                     .look_alikes = Numbered("caduceuspart", 3),
                     .clip = {BAG, "anm_amulet"},
                     .room = {Opaque(Afar("open_bag")), Erase(Afar("close_bag"))},
                     .here = {Enable("spr_warhorse_bandage")},
                     .refusal = {{"xx_bag", Plays(BAG, "anm_xx_bag")}}},
              PickRow{.item = "bandage", .room = {Erase(Afar("bandage"))}},
              UseRow{.item = "beltbagkey",
                     .clip = {POUCH, "anm_pouch_open"},
                     .room = {Erase(Afar("close_small_bag")), Opaque(Afar("op"))},
                     .here = {Enable("spr_warhorse_crown", "spr_warhorse_wick", "spr_warhorse_collect")},
                     .refusal = {{"xx_bag1", Plays(POUCH, "anm_xx_pouch")}}},
              PickRow{.item = "crown", .room = {Erase(Afar("crown"))}},
              PickRow{.item = "wick", .room = {Erase(Afar("eye"))}},
          }};
}
