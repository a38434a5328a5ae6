// The keeper's cabinet: six things to find behind its upper doors, and a brush behind the flap.
#include "levels/common/search/mini_search.hpp"
#include "levels/levelext/rm_saloon/saloon_zones.hpp"

namespace {
const std::string NEAR = "spr_saloonkeepercabinet_", FLAP = "anm_saloonkeepercabinet_door",
                  DOORS = "anm_saloonkeepercabinet_door_ho", THINGS = "obj_saloonkeepercabinet_ho";
std::string Afar(const std::string& part) { return "spr_saloon_saloonkeepercabinet_" + part; }

UseRow Curve(std::string number, std::string picture) {
  return {.item = "curvedelement" + number,
          .sound = "use_curvedelement1_saloon",
          .fits = {NEAR + picture, {40, 0}, 0.6},
          .room = {Reveal(Afar("element_" + number))}};
}

SearchTasks Things() {
  SearchTasks tasks = PlainTasks({"amulet", "hook", "ladle", "fin", "ship"});
  tasks.push_back({.name = "spider", .found = {Erase("anm_saloonkeepercabinet_spider")}});
  return tasks;
}
}  // namespace

Zone saloon::KeepersCabinet() {
  return {.name = "saloonkeepercabinet",
          .frame = UNDER_FRAME,
          .rows = {
              PickRow{.item = "stonemonkey", .room = {Erase(Afar("monkey"))}},
              UseRow{.item = "latchhandle",
                     .clip = {DOORS, "door_ho"},
                     .room = {Erase(Afar("closed_1")), Reveal(Afar("open_1"))},
                     .here = {Enable(THINGS)},
                     .refusal = {{"xx_cabinet_door3", Plays(DOORS, "door_hh_ho")}}},
              SearchRow{.needs = {"use_latchhandle"},
                        .list_at = {-357, -50},
                        .column = true,
                        .things = NEAR + "ho_",
                        .tasks = Things(),
                        .everywhere = {GivePiece("fin3", NEAR + "win")},
                        .room = {Erase(Afar("ho"))},
                        .here = {Erase(THINGS), Enable("obj_saloonkeepercabinet_larder")}},
              // The falling flap is drawn with both curves in it.
              PiecesRow{.pieces = {Curve("1", "sink"), Curve("2", "starfish")},
                        .sound = "cabinet_door_open",
                        .clip = {FLAP, "op_door_op", {NEAR + "sink", NEAR + "starfish"}},
                        .room = {Erase(Afar("closed_2")), Reveal(Afar("open_2"))},
                        .here = {Enable(NEAR + "brush")},
                        .refusal = {{"xx_cabinet_door3", Plays(FLAP, "op_door_hh")}},
                        .refusal_texts = Numbered("bbt_saloonkeepercabinet_use_curvedelement", 2)},
              PickRow{.item = "brush", .room = {Erase(Afar("tassel"))}},
          }};
}
