// Marcus's case: the mallet knocks it open, and six finds among his things free the elixir.
#include "levels/common/search/mini_search.hpp"
#include "levels/level3/level3_inv/level3_items.hpp"
#include "platform/platform.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string SHUT = "anm_blackcase_box_hh", OPENING = "anm_blackcase_box_open", BARS = "blackcase_bars";

// With the last find the elixir's bars are drawn up.
class Contents : public MiniSearch {
  void MiniHoComplete() override {
    PlayAudio("sfx", "open_lock");
    Animate(BARS, Key::pos_y, {{0.6, Get(BARS).pos_y - 66, EASE_BOTH}});
    Animate(BARS, Key::scale_y, {{0.6, 0, EASE_BOTH}});
  }
};
}  // namespace

Holder level3::BlackCase() {
  return {
      .name = "blackcase",
      .rows = {
          UseRow{
              .item = "beater3",
              .clip = {OPENING, "box_open", {SHUT}},
              .everywhere = {Erase("inv_blackcase_lock"), Reveal("inv_blackcase_open")},
              .here = {Put("obj_blackcase_ho", {.input = true})},
              .refusal = {{.sound = "xx_casket1", .play = Plays(SHUT, "box_hh"), .text = "bbt_blackcase_use_beater3"}}},
          SearchRow{.search = std::make_shared<Contents>(),
                    .needs = {"use_beater3"},
                    .list_at = {344, 0},
                    .column = true,
                    .tasks = PlainTasks({"dragonfly", "heart", "pen", "star", "flower", "bottle"}),
                    .everywhere = {Give("explosiveelixir", "spr_blackcase_win"),
                                   [] { InventoryItemRemove("inv_blackcase"); }},
                    .then = [] { HideDeployInv(); }},
      }};
}
