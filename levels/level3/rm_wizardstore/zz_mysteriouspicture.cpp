// The picture with two empty frames. With husband and wife back in them it is a door.
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"

namespace {
const std::string DOOR = "anm_mysteriouspicture_door";
std::string Afar(const std::string& part) { return "spr_wizardstore_mysteriouspicture_" + part; }

Act MoveDoors(std::string clip) {
  PlayClip(DOOR + "2", clip);
  co_await Clip(DOOR, clip);
}

UseRow Portrait(std::string item, std::string picture, Point from, std::string from_afar) {
  return {.item = item,
          .sound = "use_womanportrait_wizardstore",
          .fits = {"spr_mysteriouspicture_over_" + picture, from, 0.6},
          .room = {Reveal(Afar(from_afar))},
          .refusal = {{"xx_portrait", [] { return MoveDoors("door_hh"); }}}};
}
}  // namespace

Zone wizardstore::MysteriousPicture() {
  return {.name = "mysteriouspicture",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "carpentersymbol", .room = {Erase(Afar("carpentersymbol"))}},
              PiecesRow{.pieces = {Portrait("manportrait", "picture2", {-15, -10}, "picture_2"),
                                   Portrait("womanportrait", "picture3", {15, -10}, "picture_1")},
                        .sound = "open_door1",
                        .play = [] { return MoveDoors("door_open"); },
                        .room = {Enable("gho_wizardstore_secretroom"), Conceal(Afar("door")), Reveal(Afar("op"))},
                        .here = {LastFrame(DOOR, "door_open"), LastFrame(DOOR + "2", "door_open"),
                                 Erase("bbt_mysteriouspicture_sheep")}},
              ReactionRow{"bevellocket", "obj_mysteriouspicture_use_womanportrait", {}},
          }};
}
