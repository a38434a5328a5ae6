// The sewn pouch: the stiletto cuts its stitches, and a leaf slides out.
#include "levels/level2/level2_inv/level2_items.hpp"
#include "platform/platform.hpp"

namespace {
const std::string POUCH = "anm_inv_pouch_all", LEAF = "anm_inv_pouch_get_element";

Act Cut() {
  PlayClip(POUCH, "anm_use_knife_open_pouch");
  co_await Clip(LEAF, "anm_get_element");
}
}  // namespace

Holder level2::Pouch() {
  return {
      .name = "pouch",
      .rows = {
          UseRow{
              .item = "stylet",
              .kept_for = "use_stylet2",
              .play = Cut,
              .here = {Opaque("spr_pouch_opened"), LastFrame(POUCH, "anm_use_knife_open_pouch"), Erase(LEAF)},
              .refusal = {{.sound = "xx_bag2", .play = Plays(POUCH, "anm_hh_pouch"), .text = "bbt_pouch_use_stylet"}}},
          YieldRow{.item = "leafpart3", .needs = {"use_stylet"}},
      }};
}
