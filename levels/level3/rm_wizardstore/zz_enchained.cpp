// A great insect, chained in front of a hiding place. Filed free, it has no reason to stay.
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"

namespace {
std::string Afar(const std::string& part) { return "spr_wizardstore_enchained_" + part; }
}  // namespace

Zone wizardstore::Enchained() {
  const std::string INSECT = "anm_enchained_enchained_insect", PLATE = "anm_enchained_plate";
  return {.name = "enchained",
          .frame = NOT_FRAME,
          .button = {{164, -179}},
          .rows = {
              Coin{20},
              Ambience{.sound = "insect_big_env", .until = "use_file"},
              PickRow{.item = "grasp", .room = {Erase(Afar("grasp"))}},
              UseRow{.item = "file",
                     .look_alikes = {"shovel", "tongs3"},
                     .clip = {INSECT, "anm_use_file"},
                     .room = {Erase(Afar("sh"), "anm_wizardstore_insect_static"), Opaque(Afar("rings"))},
                     .here = {Offer("obj_enchained_use_alchemicsymbol")},
                     .refusal = {{"xx_insect_big", Plays(INSECT, "anm_insect_hh"), Loop(INSECT, "anm_insect_static")}}},
              UseRow{.item = "alchemicsymbol",
                     .needs = {"use_file"},
                     .play = Plays(PLATE, "anm_use_amulet_open_stash"),
                     .room = {Erase(Afar("cover"))},
                     .here = {Enable("spr_enchained_blackpowder"), Erase(PLATE)},
                     .refusal = {{"xx_hide_wood2", Plays(PLATE, "anm_hh_stash")}}},
              PickRow{.item = "blackpowder", .room = {Erase(Afar("powder"))}},
          }};
}
