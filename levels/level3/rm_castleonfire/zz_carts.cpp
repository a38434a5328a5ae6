// The household's carts, packed and chained. The trident breaks the chain.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"

Zone castleonfire::Carts() {
  const std::string CHAIN = "anm_carts_chain_hh", BREAKING = "anm_carts_chain";
  return {.name = "carts",
          .rows = {
              PickRow{.item = "vampiresymbol2", .room = {Erase("castleonfire_mark")}},
              UseRow{.item = "trident",
                     .look_alikes = {"dragonclutch", "beltbagkey"},
                     .clip = {BREAKING, "chain", {CHAIN}},
                     .room = {Enable("gho_castleonfire_ofcarts"), Erase("spr_castleonfire_carts_drap")},
                     .refusal = {{"xx_carts", Plays(CHAIN, "chain1")}}},
              ReactionRow{"firebrand", "bbt_carts_canvas", {"xx_cloth"}},
          }};
}
