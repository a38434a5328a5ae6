// The torch: tow round its head, and a rope to hold the tow.
#include "levels/level2/level2_inv/level2_items.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"

namespace {
const std::string TOW = "anm_deploy_tow", TYING = "vid_torch_rope";

Act Tie() {
  Animate(TYING, Key::alp, {{0, 0}, {0.3, 1}});
  co_await Film(TYING);
}

// Its name tells what it still wants.
void NameIt() {
  Set("inv_torch", {.event_mdown = "*interface.PopupShow('inv_torch_tow'); ShowDeployInv('inv_torch')"});
}
}  // namespace

Holder level2::Torch() {
  return {.name = "torch",
          .has_more = [] { return IsEventDone("get_rope"); },
          .rows = {
              UseRow{.item = "tow",
                     .clip = {TOW, "DoAnim"},
                     .everywhere = {Erase("inv_torch_1"), Reveal("inv_torch_2"), NameIt},
                     .here = {Enable("obj_torch_use_rope")}},
              UseRow{.item = "rope",
                     .needs = {"use_tow"},
                     .play = Tie,
                     .everywhere = {Erase("inv_torch_2"), Reveal("inv_torch_3")},
                     .here = {Opaque("spr_torch_rope"), Erase(TYING, "bbt_torch_oilcan")}},
              YieldRow{.item = "unlittorch", .needs = {"use_rope"}, .everywhere = {Erase("obj_torch_parts")}},
          }};
}
