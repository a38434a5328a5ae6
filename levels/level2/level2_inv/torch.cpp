// The torch: tow round its head, and a rope to hold the tow.
#include "levels/level2/level2_inv/level2_items.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"

namespace {
const std::string TOW = "anm_deploy_tow", TYING = "vid_torch_rope";

Act Tie() {
  Animate(TYING, Key::alp, {{0, 0}, {0.3, 1}});
  co_await Film(TYING);
}

void ShowTorchName() { PopupShow(IsEventDone("use_tow") ? "inv_torch_tow" : "inv_torch"); }
const Operation show_name("ShowTorchName", ShowTorchName);
}  // namespace

Holder level2::Torch() {
  return {.name = "torch",
          .has_more = [] { return IsEventDone("get_rope"); },
          .rows = {
              UseRow{.item = "tow",
                     .clip = {TOW, "DoAnim"},
                     .everywhere = {Erase("inv_torch_1"), Reveal("inv_torch_2")},
                     .here = {Enable("obj_torch_use_rope")}},
              UseRow{.item = "rope",
                     .needs = {"use_tow"},
                     .play = Tie,
                     .everywhere = {Erase("inv_torch_2"), Reveal("inv_torch_3")},
                     .here = {Opaque("spr_torch_rope"), Erase(TYING, "bbt_torch_oilcan")}},
              YieldRow{.item = "unlittorch", .needs = {"use_rope"}, .everywhere = {Erase("obj_torch_parts")}},
          }};
}
