// The mouth of the grotto, where bats keep the way in.
#include "levels/common/help/texts.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/level1/rm_shore/shore_zones.hpp"

namespace {
Act ScareBats() {
  co_await Clip("anm_grotto_shadow", "lamp");
  co_await Film("vid_grotto_bats");
}

void TellOfSearch() {
  ShowTutorial("tutorial_page_5");
  ShowBbt("bbt_grotto_use_litlamp_after");
}
}  // namespace

Zone shore::Grotto() {
  return {.name = "grotto",
          .rows = {
              Ambience{.sound = "waterfall_tin_env", .fade = 0},
              Petal({.item = "rosepart", .room = {Erase("spr_shore_grotto_amulet")}}),
              UseRow{.item = "litlamp",
                     .look_alikes = {"monsterhorn", "fishnet"},
                     .play = ScareBats,
                     .room = {Enable("gho_shore_darkgrotto"), Reveal("spr_shore_grotto_lamp"),
                              Erase("spr_shore_grotto_eyes")},
                     .here = {Erase("vid_grotto_bats")},
                     .then = TellOfSearch},
          }};
}
