// The doctor's bag: it opens to the sign of his trade, and has a clamp to spare.
#include "levels/levelext/levelext_inv/levelext_items.hpp"

namespace {
const std::string SHUT = "anm_doctorsgripsack_click", OPENING = "anm_doctorsgripsack_use_amulet";
}  // namespace

Holder levelext::DoctorsGripsack() {
  return {.name = "doctorsgripsack",
          .rows = {
              UseRow{.item = "symbolofmedicine",
                     .clip = {OPENING, "DoAnim", {SHUT}},
                     .everywhere = {Erase("spr_inv_doctorsgripsack"), Reveal("inv_doctorsgripsack_open")},
                     .refusal = {{.sound = "xx_bag3",
                                  .play = Plays(SHUT, "DoAnim"),
                                  .text = "bbt_doctorsgripsack_use_symbolofmedicine"}}},
              YieldRow{.item = "clamp", .needs = {"use_symbolofmedicine"}},
          }};
}
