// The household's carts, packed and chained. The trident breaks the chain.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"

Zone castleonfire::Carts() {
  const std::string CHAIN = "anm_carts_chain_hh", BREAKING = "anm_carts_chain",
                    SEARCH_GATE = "gho_castleonfire_ofcarts";
  return {.name = "carts",
          .rows = {
              PickRow{.item = "vampiresymbol2", .room = {Erase("castleonfire_mark")}},
              UseRow{.item = "trident",
                     .play = StandsIn(BREAKING, "chain", {CHAIN}),
                     .room = {Enable(SEARCH_GATE), Erase("spr_castleonfire_carts_drap")},
                     .here = {Erase(CHAIN), Put(BREAKING, {.alp = 1}), LastFrame(BREAKING, "chain")},
                     .refusal = {{"xx_carts", Plays(CHAIN, "chain1")}}},
              EventRow{.event = "win_ofcarts", .room = {Erase(SEARCH_GATE)}},
          }};
}
