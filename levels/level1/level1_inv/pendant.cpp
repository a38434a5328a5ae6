// The councillor's pendant: four stones, in any order, and its cover opens on the queen.
#include <algorithm>

#include "levels/level1/level1_inv/level1_items.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"

namespace {
const std::string COVER = "anm_deploy_inv_pendant_cover";
const std::vector<std::string> FOUND{"get_emerald", "get_diamond", "get_ruby", "get_sapphire"},
    SET{"use_emerald", "use_diamond2", "use_ruby", "use_sapphire"};

bool HasMore() {
  return AllDone(SET) || std::ranges::count_if(FOUND, IsEventDone) > std::ranges::count_if(SET, IsEventDone);
}

UseRow Stone(std::string item, std::string event = "") {
  std::string picture = "spr_deploy_inv_pendant_" + item;
  return {.item = item,
          .event = event,
          .sound = "use_diamond_pendant",
          .fits = {picture},
          .everywhere = {Opaque("inv_pendant_" + item)}};
}
}  // namespace

Holder level1::Pendant() {
  return {
      .name = "pendant",
      .has_more = HasMore,
      .rows = {
          PiecesRow{.pieces = {Stone("emerald"), Stone("diamond", "use_diamond2"), Stone("ruby"), Stone("sapphire")},
                    .sound = "open_metal_smal1",
                    .clip = {COVER, "anm_open"},
                    .refusal = {{"xx_metal_smal2", Plays(COVER, "anm_hh")}},
                    .refusal_texts = Numbered("bbt_deploy_inv_pendant_use", 4)},
          YieldRow{.item = "queensymbol", .needs = SET},
      }};
}
