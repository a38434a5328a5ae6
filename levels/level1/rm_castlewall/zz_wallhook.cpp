// An iron hook in the wall, with a rag on it. The hammer brings both down.
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"

namespace {
const std::string HAMMER = "anm_wallhook_hammer";

Act KnockHookOut() {
  Take("rag");
  co_await Clip(HAMMER, "anm_use_hammer");
}
}  // namespace

Zone castlewall::WallHook() {
  return {.name = "wallhook",
          .frame = NOT_FRAME,
          .button = {{197, -230}},
          .rows = {
              PickRow{.item = "rag",
                      .room = {Erase("spr_castlewall_wallhook_rag")},
                      .here = {Erase("spr_wallhook_rag_shadow")}},
              UseRow{.item = "hammer",
                     .play = KnockHookOut,
                     .here = {Put("spr_wallhook_hook", {.alp = 1}), Enable("spr_wallhook_hook"),
                              LastFrame(HAMMER, "anm_use_hammer")},
                     .then = Takes("hook"),
                     .refusal = {{"xx_metal_stone_stress", Plays(HAMMER, "dust")}}},
              PickRow{.item = "hook",
                      .everywhere = {IfDone("get_carabiner", {Plus("chain")})},
                      .room = {Erase("spr_castlewall_wallhook_hook")},
                      .here = {Erase("spr_wallhook_hook_shadow")}},
          }};
}
