// The cage on wheels: chains, then a heap of bills, then a desk that opens to the bird.
#include "levels/levelext/rm_piratesettlement/piratesettlement_zones.hpp"

namespace {
// Describes a chain of steps in which each one enables the next. The cutters clear the chains and
// enable the papers, sweeping these enables the place for the birdsymbol, and the opened lid
// enables the seahorse. The parrot piece stands apart and can be taken without any of them. Along
// the way each step also changes what the room's view shows of the cage.
const std::string CHAINS = "anm_cageonwheels_mites", PAPERS = "anm_cageonwheels_paper1",
                  MORE_PAPERS = "anm_cageonwheels_paper2", LID = "anm_cageonwheels_lid_xx",
                  OPENING = "anm_cageonwheels_lid_open";

Act SweepPapers() {
  // The two clips run one after the other, as the second is started only when the first has been
  // awaited. Both animations are erased in the row's own states.
  co_await Clip(PAPERS, "DoAnim");
  co_await Clip(MORE_PAPERS, "DoAnim");
}
}  // namespace

Zone piratesettlement::CageOnWheels() {
  return {.name = "cageonwheels",
          .rows = {
              PickRow{.item = "stoneparrotpiece1", .room = {Erase(Afar("cageonwheels_object"))}},
              UseRow{.item = "cutters",
                     .look_alikes = {"smallaxe", "rapier"},
                     .play = Plays(CHAINS, "DoAnim"),
                     .room = {Erase(Afar("cageonwheels_over"))},
                     .here = {Enable("obj_cageonwheels_clk_papers"), Erase(CHAINS)}},
              ClickRow{.name = "papers",
                       .event = "clk_papers",
                       .sound = "clk_paper",
                       .play = SweepPapers,
                       .room = {Erase(Afar("cageonwheels_papers"))},
                       .here = {Enable("obj_cageonwheels_use_birdsymbol"), Erase(PAPERS, MORE_PAPERS)}},
              UseRow{.item = "birdsymbol",
                     .needs = {"clk_papers"},
                     .clip = {OPENING, "DoAnim", {LID}},
                     .room = {Reveal(Afar("cageonwheels_op")), Erase(Afar("cageonwheels_shut"))},
                     .here = {Enable("spr_cageonwheels_seahorse")},
                     .refusal = {{"xx_wood_hatch", Plays(LID, "DoAnim")}}},
              PickRow{.item = "seahorse", .room = {Erase(Afar("cageonwheels_seahorse"))}},
          }};
}
