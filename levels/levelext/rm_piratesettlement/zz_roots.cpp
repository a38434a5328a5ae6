// A fig's roots over a wall: behind them a lid for the crab, and a hole that only the cat can get into.
#include "levels/levelext/rm_piratesettlement/piratesettlement_zones.hpp"
#include "shared/interface/playscreen.hpp"

namespace {
// Describes a wall of roots whose bush is cut with the smallaxe, which opens two branches. One is
// the place for the crab, whose lid uncovers curvedelement2. The other is the parrot piece in the
// hole, fetched by the cat or, without one, found fallen and taken by hand. Both ways use the
// event use_pet3 and the same change in the room's view.
const std::string BUSH = "anm_roots_bush", AXE = "anm_roots_axe", CAP = "anm_roots_cap", OPENING = "anm_roots_cap_open",
                  CAT = "anm_roots_use_cat", FALLEN = "spr_roots_stoneparrotpiece2_nopet";
const std::string IN_HOLE = piratesettlement::Afar("roots_zz_stoneparrotpiece2"),
                  ON_GROUND = piratesettlement::Afar("roots_fallen");

// Must stay below the two names it is built from, since globals in a file are initialised from top
// to bottom.
const States HEAD_FALLS = {Conceal(IN_HOLE), Reveal(ON_GROUND)};

// For one who has no cat the parrot's head has fallen by itself, and doesn't wait for the hatchet.
void LeaveItFallen() {
  // One press does the cat's step and the picking up together: use_pet3 is performed first, then
  // the piece is taken.
  Set(FALLEN,
      {.visible = true, .event_mdown = [] { Perform({.event = "use_pet3", .then = Takes("stoneparrotpiece2")}); }});
  Set(CAT, {.visible = false});
  // The room's view must agree with the zone, so the piece moves from the hole to the ground there
  // too.
  Apply(HEAD_FALLS);
}
}  // namespace

// The pick-up row for stoneparrotpiece2 erases both of its pictures in the room's view, so none is
// left whether or not it has fallen there.
Zone piratesettlement::Roots() {
  return {.name = "roots",
          .rows = {
              HalfOfTheSun("1", "roots_zz_symboloflight1"),
              UseRow{.item = "smallaxe",
                     .play = StandsIn(AXE, "DoAnim", {BUSH}),
                     .room = {Erase(Afar("roots_roots"))},
                     .here = {Enable("obj_roots_use_crab"), Erase(AXE, BUSH)},
                     .then = PetSignal,
                     .refusal = {{"xx_wood_crack", Plays(BUSH, "DoAnim")}}},
              PetRow{.number = 3,
                     .needs = {"use_smallaxe"},
                     .stays_in_hand = false,
                     .by_cat = {.play = Plays(CAT, "DoAnim")},
                     .by_hand = {.area = FALLEN, .before = {LeaveItFallen}},
                     .room = HEAD_FALLS,
                     .here = {Offer("spr_roots_stoneparrotpiece2"), Erase(CAT)}},
              PickRow{.item = "stoneparrotpiece2", .room = {Erase(IN_HOLE, ON_GROUND)}},
              UseRow{.item = "crab",
                     .needs = {"use_smallaxe"},
                     .clip = {OPENING, "DoAnim", {CAP}},
                     .room = {Erase(Afar("roots_cover")), Reveal(Afar("roots_cover_op"))},
                     .here = {Enable("spr_roots_curvedelement2")},
                     .refusal = {{"xx_chest1", Plays(CAP, "DoAnim")}}},
              PickRow{.item = "curvedelement2", .room = {Erase(Afar("roots_zz_curvedelement2"))}},
          }};
}
