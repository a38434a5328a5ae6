// The stone serpent's head. With its fang and its eye it opens its mouth; a plate on its neck wants its sign.
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"

namespace {
const std::string MOUTH = "anm_serpenthead_mouth", FANG = "anm_serpenthead_use_tooth",
                  EYE = "anm_serpenthead_use_emerald", PLATE = "anm_serpenthead_plate_close";
std::string Afar(const std::string& part) { return "spr_infrontofcastle_serpenthead_" + part; }

UseRow Part(std::string item, std::string animation, std::string part, Callback then = {}) {
  return {.item = item,
          .clip = {animation, "anm_" + part},
          .room = {Reveal(Afar(part))},
          .then = then,
          .refusal = {{"xx_snake_jaw", Plays(MOUTH, "anm_mouth_xx")}}};
}
}  // namespace

Zone infrontofcastle::SerpentHead() {
  return {.name = "serpenthead",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "signplatepart1", .room = {Erase(Afar("detal"))}},
              Gear("1", Afar("gear_1")),
              PiecesRow{.pieces = {Part("fang", FANG, "tooth"),
                                   Part("emerald3", EYE, "eye", IfDone("use_fang", {Takes("caduceuspart3")}))},
                        .sound = "snake_open_mouth",
                        .clip = {MOUTH, "anm_mouth_open"},
                        .room = {Erase(Afar("mouth_close")), Reveal(Afar("mouth_open"))},
                        .here = {Offer("spr_serpenthead_caduceuspart3")}},
              PickRow{.item = "caduceuspart3", .everywhere = {Plus("caduceus")}, .room = {Erase(Afar("caduceus"))}},
              UseRow{.item = "serpentsymbol",
                     .look_alikes = {"caduceuspart2", "caduceuspart3"},
                     .clip = {PLATE, "anm_plate_open"},
                     .room = {Reveal(Afar("open_cover")), Erase(Afar("close_cover"))},
                     .here = {Enable("spr_serpenthead_dragonclutch")},
                     .refusal = {{"xx_metal_junk", Plays(PLATE, "anm_plate_xx")}}},
              PickRow{.item = "dragonclutch", .room = {Erase(Afar("paw"))}},
          }};
}
