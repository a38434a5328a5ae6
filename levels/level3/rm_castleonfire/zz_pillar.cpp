// The broken pillar has two little doors, one for the crown and one for the pale ones' signs.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"

namespace {
std::string Afar(const std::string& part) { return "spr_castleonfire_pillar_" + part; }
std::string Animation(const std::string& clip) { return "anm_pillar_" + clip; }

Show Opens(const std::string& door) {
  return StandsIn(Animation(door + "_open"), door + "_open", {Animation(door + "_hh")});
}
Refusal Rattles(const std::string& door) {
  return {"xx_stone_plate_smal", Plays(Animation(door + "_hh"), door + "_hh")};
}
States Shows(const std::string& door, const std::string& item) {
  std::string open = Animation(door + "_open");
  return {Enable("spr_pillar_" + item), Erase(Animation(door + "_hh")), Put(open, {.alp = 1}),
          LastFrame(open, door + "_open")};
}

UseRow Symbol(std::string number) {
  return {.item = "vampiresymbol" + number,
          .sound = "use_vampiresymbol1_castleonfire",
          .fits = {"spr_pillar_amulet" + number, {15, -20}, 0.6},
          .room = {Put(Afar("amulet_" + number), {.alp = 1})}};
}
}  // namespace

Zone castleonfire::Pillar() {
  return {.name = "pillar",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "firebrand",
                      .room = {Erase(Afar("firebrand"))},
                      .here = {Erase("spr_pillar_light_firebrand", "anm_pillar_firebrand")}},
              PiecesRow{.pieces = {Symbol("1"), Symbol("2")},
                        .sound = "hide_open4",
                        .play = Opens("doo3"),
                        .room = {Put(Afar("inside_2"), {.alp = 1}), Erase("castleonfire_signs_door")},
                        .here = Shows("doo3", "serpentsymbol"),
                        .refusal = Rattles("doo3"),
                        .refusal_texts = Numbered("bbt_pillar_use_vampiresymbol", 2)},
              PickRow{.item = "serpentsymbol", .room = {Erase(Afar("serpentsymbol"))}},
              UseRow{.item = "crown",
                     .play = Opens("doo2"),
                     .room = {Put(Afar("inside"), {.alp = 1}), Erase("castleonfire_king_door")},
                     .here = Shows("doo2", "dragonwing"),
                     .refusal = Rattles("doo2")},
              PickRow{.item = "dragonwing", .room = {Erase(Afar("dragonwing"))}},
          }};
}
