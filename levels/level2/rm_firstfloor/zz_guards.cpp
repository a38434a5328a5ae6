// The two skeletons before Alessandra's door. They don't stand up to the flame blade.
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"

namespace {
// Sets two lamps that earn a remark before the skeletons, and the blade's use, which swaps them
// for bones and opens the way to the chamber. The hum ends with the same use_flameblade.
const std::string GUARDS = "anm_guards_guards";

// The first lamp has no number: Lamp("") gives obj_guards_lamp, Lamp("2") gives obj_guards_lamp2.
// The idle loop follows the click so that the guards don't stop on its end.
RemarkRow Lamp(const std::string& number) {
  return {"obj_guards_lamp" + number,
          {"xx_lantern", Plays(GUARDS, "click"), Loop(GUARDS, "idle"), "bbt_guards_lamp" + number}};
}
}  // namespace

Zone firstfloor::Guards() {
  // The blade has a second use, against the Knight in the secret dungeon. The two rows name each
  // other's event in kept_for.
  return {.name = "guards",
          .rows = {
              Ambience{.sound = "skelet_zz_env", .until = "use_flameblade"},
              Lamp(""),
              Lamp("2"),
              UseRow{.item = "flameblade",
                     .kept_for = "use_flameblade2",
                     .play = Plays(GUARDS, "use_sword"),
                     .room = {Erase("anm_firstfloor_skeletons", "bbt_firstfloor_stairs"),
                              Reveal("obj_firstfloor_bones"), OpenWay("grm_firstfloor_alessandraschamber")},
                     .refusal = {{"xx_skelet", Plays(GUARDS, "click"), Loop(GUARDS, "idle")}}},
          }};
}
