// A great insect, chained in front of a hiding place. Filed free, it has no reason to stay.
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"

Zone wizardstore::Enchained() {
  const std::string AFAR = "spr_wizardstore_enchained_", INSECT = "anm_enchained_enchained_insect",
                    PLATE = "anm_enchained_plate";
  return {
      .name = "enchained",
      .frame = NOT_FRAME,
      .button = {{164, -179}},
      .rows = {
          Coin{20},
          Ambience{.sound = "insect_big_env", .until = "use_file"},
          PickRow{.item = "grasp", .everywhere = {Put("inv_grasp", {.drag = false})}, .room = {Erase(AFAR + "grasp")}},
          UseRow{.item = "file",
                 .play = Plays(INSECT, "anm_use_file"),
                 .room = {Erase(AFAR + "sh", "anm_wizardstore_insect_static"), Put(AFAR + "rings", {.alp = 1})},
                 .here = {Offer("obj_enchained_use_alchemicsymbol"), LastFrame(INSECT, "anm_use_file")},
                 .refusal = {{"xx_insect_big", Plays(INSECT, "anm_insect_hh"), Loop(INSECT, "anm_insect_static")}}},
          UseRow{.item = "alchemicsymbol",
                 .needs = {"use_file"},
                 .play = Plays(PLATE, "anm_use_amulet_open_stash"),
                 .room = {Erase(AFAR + "cover")},
                 .here = {Enable("spr_enchained_blackpowder"), Erase(PLATE)},
                 .refusal = {{"xx_hide_wood2", Plays(PLATE, "anm_hh_stash")}}},
          PickRow{.item = "blackpowder", .room = {Erase(AFAR + "powder")}},
      }};
}
