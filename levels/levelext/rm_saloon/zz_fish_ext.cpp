// The copper fish has swallowed a ray, and gives it up for three fins.
#include "levels/levelext/rm_saloon/saloon_zones.hpp"

namespace {
const std::string SHUT = "anm_fish_ext_hh", OPEN = "anm_fish_ext_open_fish";
std::string Afar(const std::string& part) { return "spr_saloon_fish_ext_" + part; }
std::vector<std::string> Fins() { return Numbered("anm_fish_ext_use_fin", 3); }

Act FitFins() {
  for (auto& fin : Fins()) {
    Set(fin, {.alp = 1});
    co_await Clip(fin, "DoAnim");
  }
  Delete(SHUT);
  Set(OPEN, {.alp = 1});
  co_await Clip(OPEN, "DoAnim");
}

void ShowOpen() {
  std::vector<std::string> parts = Fins();
  parts.push_back(OPEN);
  for (auto& part : parts) Apply({Opaque(part), LastFrame(part)});
}
}  // namespace

Zone saloon::Fish() {
  return {.name = "fish_ext",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{.number = 31, .object = "spr_fish_ext_collect2"},
              PickRow{.item = "cutters", .room = {Erase(Afar("nippers"))}},
              UseRow{.item = "fin3",
                     .needs = {"get_fin1", "win_saloonkeepercabinet", "get_fin3"},
                     .play = FitFins,
                     .room = {Opaque("obj_saloon_fish_ext_parts"), Erase(Afar("head"))},
                     .here = {Erase(SHUT), ShowOpen, Offer("spr_fish_ext_skate")},
                     .refusal = {{"xx_fish", Plays(SHUT, "DoAnim")}}},
              PickRow{"skate"},
          }};
}
