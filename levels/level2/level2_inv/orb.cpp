// Marcus's orb: a cobra and an ankh, in any order, and its lid opens on the dungeon's key.
#include "levels/level2/level2_inv/level2_items.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"

namespace {
const std::string LID = "anm_orb_open", KEY = "spr_orb_dungeonkey";

Act SlideIn(std::string picture, Point from) {
  Animate(picture, Key::alp, {{0, 0}, {0.3, 1}});
  Animate(picture, Key::pos_xy, {{0, from}, {0.6, 0, EASE_SLOW_END}}, {.relative = true});
  co_await Wait(0.6);
}

UseRow Sign(std::string item, std::string picture, std::string picture_in_bar, Point from) {
  return {.item = item,
          .play = [=] { return SlideIn(picture, from); },
          .everywhere = {Opaque(picture_in_bar)},
          .here = {Opaque(picture)},
          .refusal = {{"xx_metal_hide_smal", Plays(LID, "anm_hh_lid"), {}, "bbt_orb_use_" + item}}};
}

bool HasBoth() { return AllDone({"win_glasspainting", "get_ankh"}); }

Act Open() {
  Animate(KEY, Key::alp, {{0, 0}, {0.7, 0}, {1.1, 1}});
  co_await Clip(LID, "anm_open_lid");
}
}  // namespace

Holder level2::Orb() {
  return {
      .name = "orb",
      .has_more = HasBoth,
      .rows = {
          PiecesRow{.pieces = {Sign("cobra", "spr_orb_snake", "inv_orb_snake", {50, 0}),
                               Sign("ankh", "spr_orb_cross", "inv_orb_anch", {0, -50})},
                    .sound = "open_orb_met",
                    .play = Open,
                    .everywhere = {Erase("inv_orb_snake", "inv_orb_anch"),
                                   Put("spr_inv_orb", {.res = "assets/levels/level2/level2_inv/items/inv_orb_open"})},
                    .here = {LastFrame(LID, "anm_open_lid"), Opaque(KEY)}},
          YieldRow{.item = "dungeonkey", .needs = {"use_cobra", "use_ankh"}},
      }};
}
