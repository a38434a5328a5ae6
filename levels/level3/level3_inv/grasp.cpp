// The broken grabber: its claws go back on, and it tries them.
#include "levels/level3/level3_inv/level3_items.hpp"

namespace {
const std::string MENDING = "anm_grasp_workinggrasp";
}  // namespace

Holder level3::Grasp() {
  return {.name = "grasp",
          .rows = {
              UseRow{.item = "grasphalf",
                     .look_alikes = {"jaw"},
                     .play = Plays(MENDING, "DoAnim"),
                     .everywhere = {Erase("spr_inv_grasp"), Reveal("inv_grasp_whole")},
                     .here = {Erase(MENDING)}},
              YieldRow{.item = "workinggrasp", .needs = {"use_grasphalf"}},
          }};
}
