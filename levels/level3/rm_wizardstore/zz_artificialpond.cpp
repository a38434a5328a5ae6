// The indoor pond, whose crabs let no hand near the green jar.
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"

namespace {
const std::string CRABS = "vid_artificialpond_crabs", SNAPPING = CRABS + "_attack",
                  FISHING = "vid_artificialpond_take_bottle";
std::string Afar(const std::string& part) { return "spr_wizardstore_artificialpond_" + part; }

Act Snap() {
  Swap(CRABS, SNAPPING);
  co_await Film(SNAPPING);
  Swap(SNAPPING, CRABS);
}

Act FishJarOut() {
  Swap(CRABS, FISHING);
  co_await Film(FISHING);
}
}  // namespace

Zone wizardstore::ArtificialPond() {
  return {.name = "artificialpond",
          .rows = {
              Coin{19},
              PickRow{.item = "justicesymbolpiece1",
                      .counts_as = "justicesymbolpiece",
                      .room = {Erase(Afar("justicesymbolpiece1"))}},
              UseRow{.item = "workinggrasp",
                     .play = FishJarOut,
                     .room = {Erase(Afar("crab_1"), Afar("crab_2"))},
                     .here = {Offer("spr_artificialpond_greenjar"), Erase(CRABS, SNAPPING, FISHING)},
                     .then = Takes("greenjar"),
                     .refusal = {{"xx_crabs", Snap}}},
              ReactionRow{"shovel", "obj_artificialpond_use_workinggrasp", {}},
              PickRow{.item = "greenjar", .room = {Erase(Afar("bottle"))}},
          }};
}
