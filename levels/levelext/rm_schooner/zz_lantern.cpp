// The stern lantern, which opens and burns for the whole emblem of light.
#include "levels/levelext/rm_schooner/schooner_zones.hpp"

Zone schooner::Lantern() {
  const std::string SHUT = "anm_lantern_hh", OPENING = "anm_lantern_sun_application";
  return {.name = "lantern",
          .frame = NOT_FRAME,
          .button = {{184, -210}},
          .rows = {
              Coin{.number = 29, .object = "spr_lantern_collect2"},
              BadgeHalf(1, "spr_lantern_chiefbadgehalf1", "spr_schooner_lantern_chiefbadge"),
              UseRow{.item = "symboloflight",
                     .needs = {"get_symboloflight1", "get_symboloflight2"},
                     .sound = "use_symboloflight1_schooner",
                     .clip = {OPENING, "DoAnim", {SHUT}},
                     .room = {Opaque("obj_schooner_lantern_part", "spr_schooner_lantern_op"),
                              Erase("spr_schooner_lantern_closed")},
                     .here = {Enable("spr_lantern_saloonkeeperbadgepart2")},
                     .refusal = {{"xx_lantern", Plays(SHUT, "DoAnim")}}},
              ReactionRow{"hammer_ext", "obj_lantern_use_symboloflight", {}},
              PickRow{.item = "saloonkeeperbadgepart2", .room = {Erase("spr_schooner_lantern_saloonpart")}},
          }};
}
