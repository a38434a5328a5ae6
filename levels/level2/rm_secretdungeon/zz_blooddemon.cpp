// The Blood Demon. It lets go of what it holds for a drink, and of what it hides for a locket.
#include "levels/level2/rm_secretdungeon/secretdungeon_zones.hpp"

namespace {
// Sets out two trades that depend on each other. The glass of blood yields basreliefpart3 and
// enables the spot for the locket; the locket, which needs use_glassofblood, opens the door to the
// prize. The demon and its door have an animation each, used for success and for refusal.
const std::string DEMON = "anm_blooddemon_blood", DOOR = "anm_blooddemon_item",
                  PRIZE = "spr_blooddemon_diamondshapedpart";

// The rose is taken before the demon moves, and basreliefpart3 after the clip, when it has been
// let go. Both also have a PickRow in the table.
Act Drink() {
  Take("blackrose");
  co_await Clip(DEMON, "use_blood");
  Take("basreliefpart3");
}
}  // namespace

Zone secretdungeon::BloodDemon() {
  // LastFrame keeps the demon in the pose in which the drinking clip leaves it, so it doesn't seem
  // thirsty again on a later visit.
  return {.name = "blooddemon",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{15, "spr_secretdungeon_collect"},
              PickRow{.item = "blackrose", .room = {Erase("spr_secretdungeon_rose")}},
              UseRow{.item = "glassofblood",
                     .look_alikes = {"bloodbadge1", "bloodbadge2"},
                     .play = Drink,
                     .room = {Erase("spr_secretdungeon_demon")},
                     .here = {Enable("spr_blooddemon_basreliefpart3", "obj_blooddemon_use_pyramidlocket"),
                              LastFrame(DEMON, "use_blood"), Erase("bbt_blooddemon_use_glassofblood")},
                     .refusal = {{"xx_stonedemon", Plays(DEMON, "hh_blood")}}},
              PickRow{"basreliefpart3"},
              UseRow{.item = "pyramidlocket",
                     .needs = {"use_glassofblood"},
                     .clip = {DOOR, "use_item"},
                     .room = {Opaque("spr_secretdungeon_pyramid"), Erase("dungeon_demon_door")},
                     .here = {Enable(PRIZE)},
                     .refusal = {{"xx_hide_stone", Plays(DOOR, "hh_item")}}},
              PickRow{.item = "diamondshapedpart", .room = {Erase("spr_secretdungeon_diamond")}},
          }};
}
