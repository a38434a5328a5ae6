// An iron hook in the wall, with a rag on it. The hammer brings both down.
#include "levels/level1/rm_castlewall/castlewall_zones.hpp"

namespace {
// Builds the zone of the wall hook. The rag can be picked up by hand, but the hammer does not
// require it: its row takes the rag itself, and the hook once the blow is done.
const std::string HAMMER = "anm_wallhook_hammer";
}  // namespace

// Picking up the hook adds to the chain only if the carabiner is already held; otherwise the hook
// comes alone.
Zone castlewall::WallHook() {
  return {.name = "wallhook",
          .frame = NOT_FRAME,
          .button = {{197, -230}},
          .rows = {
              PickRow{.item = "rag",
                      .room = {Erase("spr_castlewall_wallhook_rag")},
                      .here = {Erase("spr_wallhook_rag_shadow")}},
              UseRow{.item = "hammer",
                     .takes = {"rag"},
                     .clip = {HAMMER, "anm_use_hammer"},
                     .here = {Opaque("spr_wallhook_hook"), Enable("spr_wallhook_hook")},
                     .then = Takes("hook"),
                     .refusal = {{"xx_metal_stone_stress", Plays(HAMMER, "dust")}}},
              ReactionRow{"oilcan", "obj_wallhook_use_hammer", {"xx_oil"}},
              PickRow{.item = "hook",
                      .everywhere = {IfDone("get_carabiner", {Plus("chain")})},
                      .room = {Erase("spr_castlewall_wallhook_hook")},
                      .here = {Erase("spr_wallhook_hook_shadow")}},
          }};
}
