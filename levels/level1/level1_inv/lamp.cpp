// The lamp: oil, a match, and the glass back in its place.
#include "levels/level1/level1_inv/level1_items.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"

namespace {
const std::string LAMP = "anm_lamp_use_fuel", FLAME = "vid_deploy_inv_lamp_fire", POURING = "vid_deploy_inv_lamp_fuel";

Act Pour() {
  Set(POURING, {.visible = true});
  co_await Film(POURING);
}

Act Light() {
  Animate(FLAME, Key::alp, {{0, 0}, {1.3, 0}, {1.6, 1}});
  co_await Clip(LAMP, "flint");
}
}  // namespace

Holder level1::Lamp() {
  return {.name = "lamp",
          .has_more = [] { return IsEventDone("get_matches"); },
          .rows = {
              UseRow{.item = "fuelflask",
                     .play = Pour,
                     .here = {Enable("obj_lamp_use_matches"), FirstFrame(LAMP, "flint"), Erase(POURING)}},
              UseRow{.item = "matches",
                     .needs = {"use_fuelflask"},
                     .play = Light,
                     .here = {Opaque(FLAME), Enable("obj_lamp_clk_lamp"), FirstFrame(LAMP, "glass")},
                     .then = Loop(LAMP, "fire1")},
              ClickRow{.name = "lamp",
                       .event = "clk_glass_lamp",
                       .sound = "clk_cover_metal_glass",
                       .play = Plays(LAMP, "glass"),
                       .here = {Put({"spr_lamp_litlamp", "spr_lamp_glass"}, {.input = true}),
                                Put("gfx_lamp_litlamp", {.active = true}), Loop(LAMP, "fire")}},
              // Closed too early the lamp comes along without its glass; nobody shall look for that step then.
              PickRow{.item = "litlamp",
                      .also = "spr_lamp_glass",
                      .needs = {"use_matches"},
                      .everywhere = {Erase(FLAME), [] { HintRows().erase("clk_glass_lamp"); }}},
          }};
}
