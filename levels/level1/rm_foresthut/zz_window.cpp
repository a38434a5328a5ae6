// The hut's window, whose bolt has rusted into the frame.
#include "levels/level1/rm_foresthut/foresthut_zones.hpp"
#include "shared/interface/overlays.hpp"

namespace {
Act EatBolt() {
  Set({"anm_window_use_acid", "anm_window_open"}, {.visible = true});
  Set("anm_window_close", {.visible = false});
  co_await Clip("anm_window_use_acid", "acid");
}
}  // namespace

Zone foresthut::Window() {
  return {.name = "window",
          .rows = {
              PickRow{.item = "handkerchief", .room = {Erase("spr_foresthut_zz_window_shawl")}},
              UseRow{.item = "acid",
                     .look_alikes = {"oilcan", "tongs"},
                     .play = EatBolt,
                     .here = {Enable("obj_window_clk_acid"), Reveal("anm_window_open"),
                              Erase("anm_window_close", "anm_window_use_acid")},
                     .refusal = {{"xx_window", Plays("anm_window_close", "xx")}}},
              ClickRow{.name = "acid",
                       .sound = "open_window",
                       .clip = {"anm_window_open", "open"},
                       .room = {Opaque("spr_foresthut_zz_window_op"), OpenWay("grm_foresthut_hutroom2")},
                       .here = {Opaque("obj_window_open")},
                       .then = [] { KeyTaskDone("inside_house"); }},
          }};
}
