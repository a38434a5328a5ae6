// The fisherman's amulet: a shark and an octopus, in any order, and it gives up the boatswain's token.
#include "levels/level1/level1_inv/level1_items.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"

namespace {
int Used() { return IsEventDone("use_goldshark") + IsEventDone("use_silveroctopus"); }
int Held() { return IsEventDone("get_goldshark") + IsEventDone("win_net"); }

Act DropIntoGap(std::string animal, Point from, Point to) {
  Animate(animal, Key::alp, {{0, 0}, {0.3, 1}});
  Animate(animal, Key::scale_xy, {{0, 1.1}, {0.3, 1.1}, {0.6, 1}});
  co_await Moved(animal, Key::pos_xy, At{0, from}, At{0.3, from}, At{0.6, to});
}

UseRow Animal(std::string item, std::string picture, std::string picture_in_bar, Point from, Point to) {
  return {.item = item,
          .sound = "use_goldshark_fishingamulet",
          .play = [=] { return DropIntoGap(picture, from, to); },
          .everywhere = {Put(picture_in_bar, {.alp = 1})},
          .here = {Put(picture, {.alp = 1})}};
}

Act Open() {
  Animate("obj_fisheramulet_open", Key::alp, {{0, 0}, {0.3, 1}});
  co_await Fade("obj_fisheramulet_close", 1, 0, 0.3);
}
}  // namespace

Holder level1::FisherAmulet() {
  return {
      .name = "fisheramulet",
      .has_more = [] { return Used() == 2 || Held() > Used(); },
      .rows = {
          PiecesRow{
              .pieces = {Animal("goldshark", "spr_fisheramulet_fish", "inv_fisheramulet_3", {48, 58}, {44.5, 105}),
                         Animal("silveroctopus", "spr_fisheramulet_octopus", "inv_fisheramulet_2", {70, -70},
                                {78.5, -27.5})},
              .sound = "open_medalion",
              .play = Open,
              .everywhere = {Put("inv_fisheramulet_4", {.alp = 1}), Erase("inv_fisheramulet_1")},
              .here = {Enable("spr_fisheramulet_boatswaintoken"), Put("obj_fisheramulet_open", {.alp = 1}),
                       Erase("obj_fisheramulet_close")},
              .refusal = {{.sound = "xx_metal_smal", .play = Shakes("obj_fisheramulet_close", {0.3, -0.5}, 1.005)}},
              .refusal_texts = {"bbt_deploy_inv_fisheramulet_use_fisher1", "bbt_deploy_inv_fisheramulet_use_fisher2"}},
          PickRow{.item = "boatswaintoken",
                  .needs = {"use_goldshark", "use_silveroctopus"},
                  .everywhere = {Erase("gfx_fisheramulet_boatswaintoken")}},
      }};
}
