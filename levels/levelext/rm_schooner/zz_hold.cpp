// The hatch of the hold: a padlock, then a ring that only a hook can reach.
#include "levels/levelext/rm_schooner/schooner_zones.hpp"

namespace {
const std::string LOCK = "anm_hold_key", DOOR = "anm_hold_door";

Show Rattles(std::string lock_clip, std::string door_clip) {
  return [=] {
    PlayClip(DOOR, door_clip);
    return Plays(LOCK, lock_clip)();
  };
}

Act Strike() {
  co_await Rattles("anm_use_hammer", "anm_use_hammer")();
  FirstFrame(LOCK, "anm_hh_lock")();
}
}  // namespace

Zone schooner::Hold() {
  return {.name = "hold",
          .rows = {
              PickRow{.item = "shipinabottle", .room = {Erase("spr_schooner_hold_bottle")}},
              ReactionRow{.item = "hammer_ext",
                          .target = "obj_hold_use_holdkey",
                          .answer = {"hammer_to_hold",
                                     LendsOut("hammer_ext", Strike, "spr_hold_hammer"),
                                     {},
                                     "bbt_hold_use_hammer_wrong",
                                     true}},
              UseRow{.item = "holdkey",
                     .play = Plays(LOCK, "anm_use_key"),
                     .room = {Erase("spr_schooner_hold_lock")},
                     .here = {Enable("obj_hold_use_prosthesishook"), Erase(LOCK)},
                     .refusal = {{"xx_hold", Rattles("anm_hh_lock", "anm_hh_door")}}},
              ReactionRow{"prosthesishook", "obj_hold_use_holdkey", {"xx_hold", Rattles("anm_hh_lock", "anm_hh_door")}},
              UseRow{.item = "prosthesishook",
                     .needs = {"use_holdkey"},
                     .clip = {DOOR, "anm_use_hook"},
                     .room = {Enable("gho_schooner_ofhold"), Erase("spr_schooner_hold_cover"),
                              Reveal("spr_schooner_hold_cover_op")},
                     .refusal = {{.play = Plays(DOOR, "anm_hh_door")}}},
          }};
}
