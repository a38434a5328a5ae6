// The boarded door of the net store, the way to the lighthouse.
#include "levels/level1/rm_shore/shore_zones.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string DOOR = "anm_boardeddoor_door";

Act WipeShard() {
  Set("anm_boardeddoor_shard_shine", {.visible = false});
  co_await Clip("anm_boardeddoor_handkerchief", "anm_use_handkerchief");
}

// Nothing holds the door any more, and it shows it.
Act PullNails() {
  Animate("anm_boardeddoor_lights", Key::alp, {{0, 1}, {0.5, 0}});
  co_await Clip("anm_boardeddoor_board", "anm_use_forceps");
  PlayAudio("sfx", "xx_wood_creak");
  co_await Clip(DOOR, "ajar");
}
}  // namespace

Zone shore::BoardedDoor() {
  return {
      .name = "boardeddoor",
      .rows = {
          PickRow{.item = "lamp", .room = {Erase("spr_shore_boardeddoor_lamp")}},
          PickRow{.item = "travelersign1", .room = {Erase("spr_shore_boardeddoor_amulet")}},
          UseRow{.item = "handkerchief",
                 .play = WipeShard,
                 .here = {Put("spr_boardeddoor_shard", {.alp = 1, .active = true, .input = true}),
                          Erase("anm_boardeddoor_handkerchief", "anm_boardeddoor_shard_shine")},
                 .then = Takes("shard")},
          PickRow{.item = "shard", .room = {Erase("spr_shore_boardeddoor_shard")}},
          UseRow{.item = "tongs",
                 .look_alikes = {"scythe", "shard"},
                 .play = PullNails,
                 .room = {Erase("spr_shore_boardeddoor_boards")},
                 .here = {Enable("obj_boardeddoor_clk_door"), Erase("obj_boardeddoor_boards"), LastFrame(DOOR, "ajar")},
                 .refusal = {{"xx_wood_creak", Plays("anm_boardeddoor_board", "anm_hh_door")}}},
          ClickRow{.name = "door",
                   .event = "clk_boardeddoor",
                   .sound = "open_door1",
                   .clip = {DOOR, "anm_open_door"},
                   .room = {OpenWay("grm_shore_lighthouse"), Reveal("spr_shore_boardeddoor_opendoor"),
                            Erase("spr_shore_boardeddoor_door")}},
      }};
}
