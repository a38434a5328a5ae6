// The druid's casket: the comb is its key, and a bee smoker lies in it.
#include "levels/level1/level1_inv/level1_items.hpp"
#include "platform/platform.hpp"

namespace {
const std::string COMB = "spr_druidchest_base_barrette", LID = "spr_druidchest_closed_cap",
                  INSIDE = "spr_druidchest_over_inside";

Act Unlock() {
  Animate(COMB, Key::pos_xy, {{0, {78, 96}}, {0.3, {30, 89}}});
  Animate(COMB, Key::ang, {{0, 0}, {0.3, 0}, {0.6, 0.3}, {0.9, -0.2}});
  co_await Moved(COMB, Key::alp, At{0, 0}, At{0.3, 1}, At{0.9, 1}, At{1.2, 0});
  Animate(INSIDE, Key::alp, {{0, 0}, {0.3, 1}});
  co_await Fade(LID, 1, 0, 0.3);
}
}  // namespace

Holder level1::DruidChest() {
  return {.name = "druidchest",
          .rows = {
              UseRow{.item = "comb",
                     .look_alikes = {"fangs"},
                     .play = Unlock,
                     .everywhere = {Erase("inv_druidchest_1"), Opaque("inv_druidchest_2")},
                     .here = {Opaque(INSIDE), Erase(LID)},
                     .refusal = {{.sound = "xx_wood_box",
                                  .play = Shakes(LID, {0.3, -0.5}, 1.005),
                                  .text = "bbt_deploy_inv_druidchest_use"}}},
              YieldRow{.item = "insectrepeller", .needs = {"use_comb"}},
          }};
}
