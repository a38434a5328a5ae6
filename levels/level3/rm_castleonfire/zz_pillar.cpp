// The broken pillar has two little doors, one for the crown and one for the pale ones' signs.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"

namespace {
const std::string KINGS_DOOR = "obj_pillar_king_door", SIGNS_DOOR = "obj_pillar_signs_door";
std::string Afar(const std::string& part) { return "spr_castleonfire_pillar_" + part; }
std::string Animation(const std::string& clip) { return "anm_pillar_" + clip; }

LastingClip Opens(const std::string& door) {
  return {Animation(door + "_open"), door + "_open", {Animation(door + "_hh")}};
}
Refusal Rattles(const std::string& door) {
  return {"xx_stone_plate_smal", Plays(Animation(door + "_hh"), door + "_hh")};
}
// The door itself, below what opens it.
RemarkRow Door(const std::string& area, const std::string& door) {
  Refusal answer = Rattles(door);
  answer.text = "bbt_pillar_door";
  return {area, answer};
}

UseRow Symbol(std::string number) {
  return {.item = "vampiresymbol" + number,
          .sound = "use_vampiresymbol1_castleonfire",
          .fits = {"spr_pillar_amulet" + number, {15, -20}, 0.6},
          .room = {Opaque(Afar("amulet_" + number))}};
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
                        .any_place = true,
                        .sound = "hide_open4",
                        .clip = Opens("doo3"),
                        .room = {Opaque(Afar("inside_2")), Erase("castleonfire_signs_door")},
                        .here = {Enable("spr_pillar_serpentsymbol"), Erase(SIGNS_DOOR)},
                        .refusal = Rattles("doo3"),
                        .refusal_texts = Numbered("bbt_pillar_use_vampiresymbol", 2)},
              PickRow{.item = "serpentsymbol", .room = {Erase(Afar("serpentsymbol"))}},
              UseRow{.item = "crown",
                     .clip = Opens("doo2"),
                     .room = {Opaque(Afar("inside")), Erase("castleonfire_king_door")},
                     .here = {Enable("spr_pillar_dragonwing"), Erase(KINGS_DOOR)},
                     .refusal = Rattles("doo2")},
              PickRow{.item = "dragonwing", .room = {Erase(Afar("dragonwing"))}},
              Door(KINGS_DOOR, "doo2"),
              Door(SIGNS_DOOR, "doo3"),
              ReactionRow{"captainbadge", KINGS_DOOR, {}},
              ReactionRow{"captainbadge", SIGNS_DOOR, {}},
          }};
}
