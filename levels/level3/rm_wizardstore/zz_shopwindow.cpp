// The shop window, which opens only to the wizard's own talisman.
#include "levels/level3/rm_wizardstore/wizardstore_zones.hpp"

Zone wizardstore::ShopWindow() {
  const std::string AFAR = "spr_wizardstore_shopwindow_", PANE = "anm_wizardstore_window",
                    SEARCH_GATE = "gho_wizardstore_ofshopwindow";
  return {.name = "shopwindow",
          .rows = {
              PickRow{.item = "jaw", .everywhere = {Plus("skull")}, .room = {Erase(AFAR + "jaw")}},
              UseRow{.item = "wizardtalisman",
                     .play = Plays(PANE, "anm_open"),
                     .room = {Enable(SEARCH_GATE), Reveal(AFAR + "op"), Erase(AFAR + "glass")},
                     .here = {Erase(PANE)},
                     .refusal = {{"xx_showcase1", Plays(PANE, "anm_xx")}}},
              EventRow{.event = "win_ofshopwindow", .room = {Erase(SEARCH_GATE, AFAR + "ho")}},
          }};
}
