// The shop window, which opens only to the wizard's own talisman.
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"

namespace {
std::string Afar(const std::string& part) { return "spr_wizardstore_shopwindow_" + part; }
}  // namespace

Zone wizardstore::ShopWindow() {
  const std::string PANE = "anm_wizardstore_window";
  return {.name = "shopwindow",
          .rows = {
              PickRow{.item = "jaw", .everywhere = {Plus("skull")}, .room = {Erase(Afar("jaw"))}},
              UseRow{.item = "wizardtalisman",
                     .play = Plays(PANE, "anm_open"),
                     .room = {Enable("gho_wizardstore_ofshopwindow"), Reveal(Afar("op")), Erase(Afar("glass"))},
                     .here = {Erase(PANE)},
                     .refusal = {{"xx_showcase1", Plays(PANE, "anm_xx")}}},
              ReactionRow{"shovel", "obj_shopwindow_use_wizardtalisman", {}},
              EventRow{.event = "win_ofshopwindow", .room = {Erase(Afar("ho"))}},
          }};
}
