// The lamp: oil, a match, and the glass back in its place.
#include "levels/common/help/hints.hpp"
#include "levels/level1/level1_inv/level1_items.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"

namespace {
constexpr std::string_view LAMP = "anm_lamp_use_fuel", FLAME = "vid_deploy_inv_lamp_fire",
                           POURING = "vid_deploy_inv_lamp_fuel";

State FirstFrame(std::string clip) {
  return [clip] { Set(LAMP, {.animfunc = clip, .frame = 0}); };
}

Act Pour() {
  Set(POURING, {.visible = true});
  co_await Film(POURING);
}

Act Light() {
  Animate(FLAME, Key::alp, {{0, 0}, {1.3, 0}, {1.6, 1}});
  co_await Clip(LAMP, "flint");
}

HolderTable Lamp() {
  return {
      .name = "lamp",
      .fills = {{.item = "fuelflask",
                 .sound = "use_fuelflask_lamp",
                 .play = Pour,
                 .end = {Enable("obj_lamp_use_matches"), FirstFrame("flint"), Erase(POURING)},
                 .refusal = {"xx_lantern", Plays(std::string(LAMP), "hh")}},
                {.item = "matches",
                 .needs = {"use_fuelflask"},
                 .sound = "use_matches_lamp",
                 .play = Light,
                 .end = {Put(std::string(FLAME), {.alp = 1}), Enable("obj_lamp_clk_lamp"), FirstFrame("glass")},
                 .then = [] { PlayClip(LAMP, "fire1"); },
                 .refusal = {"xx_lantern", Plays(std::string(LAMP), "hh_full")}}},
      .steps = {{.name = "glass_lamp",
                 .object = "obj_lamp_clk_lamp",
                 .sound = "clk_cover_metal_glass",
                 .play = Plays(std::string(LAMP), "glass"),
                 .end = {Put("spr_lamp_litlamp", {.input = true}), Put("spr_lamp_glass", {.input = true}),
                         Put("gfx_lamp_litlamp", {.active = true}),
                         [] { Set(LAMP, {.animfunc = "fire", .frame = 0, .playing = true}); }}}},
      // Closed too early the lamp comes along without its glass; nobody shall look for that step then.
      .results = {{.item = "litlamp",
                   .needs = {"use_matches"},
                   .also = "spr_lamp_glass",
                   .bar = {Erase(FLAME), [] { HintRows().erase("clk_glass_lamp"); }}}},
      .has_more = [] { return IsEventDone("get_matches"); },
  };
}
}  // namespace

std::unique_ptr<HolderItem> MakeLamp() { return std::make_unique<HolderItem>(Lamp()); }
