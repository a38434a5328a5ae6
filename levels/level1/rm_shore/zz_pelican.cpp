// The pelican's perch: it sits on a chest until it is fed. Beside it hangs the map.
#include "levels/common/help/tutorial.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/level1/rm_shore/shore_zones.hpp"

namespace {
const std::string MAP = "spr_pelican_map", PELICAN = "anm_pelican_pelican_idle", CHEST = "anm_pelican_chest_closed";
std::string Afar(const std::string& part) { return "spr_shore_pelican_" + part; }

Act FlyToMapButton() {
  Set(MAP, {.input = false});
  Point from = PositionOnField(MAP), to = PositionOnField("spr_int_button_map_button");
  Attach(MAP, "zv_interface_transporter");
  Animate(MAP, Key::pos_xy, {{0, from}, {0.8, to, EASE_SLOW_START}});
  co_await Moved(MAP, Key::scale_xy, At{0, 1}, At{0.2, 0.4, EASE_SLOW_START}, At{0.8, 0, EASE_SLOW_START});
}

void TipForCoin() {
  if (!IsGetCollect2(1)) ShowTutorial("tutorial_page_12");
}
}  // namespace

Zone shore::Pelican() {
  return {.name = "pelican",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{1},
              Hooks{.Open = TipForCoin},
              PickRow{.item = "mainmap",
                      .object = MAP,
                      .play = FlyToMapButton,
                      .flies_first = true,
                      .to_bar = false,
                      .everywhere = {Erase(MAP), Put("obj_int_button_map_impl", {.visible = true, .input = true})},
                      .room = {Erase(Afar("map"))},
                      .here = {Put("spr_pelican_tulippart", {.input = true})}},
              Petal({.item = "tulippart", .room = {Erase(Afar("amulet_board"))}, .here = {Erase("anm_pelican_tulip")}}),
              UseRow{.item = "fish",
                     .look_alikes = {"fishnet"},
                     .play = Plays(PELICAN, "use_fish"),
                     .room = {Erase("anm_shore_pelican")},
                     .here = {Put(CHEST, {.input = true}), Put("gfx_pelican_chamomilepart", {.active = true}),
                              Put("obj_pelican_use_blackheart", {.input = true}), Erase(PELICAN)},
                     .refusal = {{.sound = "xx_pelican",
                                  .play = Plays(PELICAN, "pelican_click"),
                                  .then = Loop(PELICAN, "pelican_idle"),
                                  .text_last = true}}},
              Petal({.item = "chamomilepart", .room = {Erase(Afar("amulet_chest"))}}),
              UseRow{.item = "blackheart",
                     .takes = {"chamomilepart"},
                     .play = StandsIn("anm_pelican_use_heart", "use_heart", {CHEST}),
                     .room = {Erase(Afar("chest_closed")),
                              Reveal(Afar("chest_opened"), Afar("carabiner"), Afar("fuelflask"))},
                     .here = {Put("anm_pelican_chest_opened", {.visible = true, .input = true}),
                              Erase("anm_pelican_use_heart", CHEST)},
                     .refusal = {{"xx_chest", Plays(CHEST, "chest_click"), Loop(CHEST, "chest_closed")}}},
              RemarkRow{"anm_pelican_chest_opened", {.sound = "xx_chest1", .text = "bbt_pelican_chest"}},
              PickRow{.item = "carabiner", .everywhere = {Plus("chain")}, .room = {Erase(Afar("carabiner"))}},
              PickRow{.item = "fuelflask", .everywhere = {Plus("lamp")}, .room = {Erase(Afar("fuelflask"))}},
          }};
}
