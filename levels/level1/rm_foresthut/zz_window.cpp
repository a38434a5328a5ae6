// The hut's window, whose bolt has rusted into the frame.
#include "levels/level1/rm_foresthut/foresthut_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Builds the window's zone in two steps on one pair of shutters. The acid eats the bolt and leaves
// them ajar, which switches on the spot for a press; that press opens them wide, opens the way
// into the hut and ends the task inside_house.
const std::string SHUTTERS = "anm_window_open", AJAR = "foresthut_shutters_ajar";

// The bolt was all that held the shutters.
Act EatBolt() {
  // The shutters that can move take the place of the closed window before anything is waited for,
  // so the change isn't seen.
  Set({"anm_window_use_acid", SHUTTERS}, {.visible = true});
  Set("anm_window_close", {.visible = false});
  // The creak and the swing wait until the acid has done its work.
  co_await Clip("anm_window_use_acid", "acid");
  PlayAudio("sfx", "xx_wood_creak");
  co_await Clip(SHUTTERS, "ajar");
}
}  // namespace

// The acid row leaves the shutters on the last frame of "ajar", where EatBolt stops and the "open"
// clip takes over. The way opened here, grm_foresthut_hutroom2, serves until see_suddeninvasion,
// when the room erases it in favour of the smashed door.
Zone foresthut::Window() {
  return {.name = "window",
          .rows = {
              PickRow{.item = "handkerchief", .room = {Erase("spr_foresthut_zz_window_shawl")}},
              UseRow{.item = "acid",
                     .look_alikes = {"oilcan", "tongs"},
                     .play = EatBolt,
                     .room = {Erase("obj_foresthut_shutters"), Reveal(AJAR)},
                     .here = {Enable("obj_window_clk_acid"), Reveal(SHUTTERS), LastFrame(SHUTTERS, "ajar"),
                              Erase("anm_window_close", "anm_window_use_acid", "bbt_window_leaves")},
                     .refusal = {{"xx_window", Plays("anm_window_close", "xx")}}},
              ClickRow{.name = "acid",
                       .sound = "open_window",
                       .clip = {SHUTTERS, "open"},
                       .room = {Erase(AJAR), Opaque("spr_foresthut_zz_window_op"), OpenWay("grm_foresthut_hutroom2")},
                       .here = {Opaque("obj_window_open"), Erase("bbt_window_garlic")},
                       .then = [] { KeyTaskDone("inside_house"); }},
          }};
}
