// The monument has two lockers: one opens when the parrot is whole, the other when the monkey is back.
#include "levels/levelext/rm_piratesettlement/piratesettlement_zones.hpp"

namespace {
// Describes two independent lockers, each opened by what is fitted to the monument. The left one
// takes two parrot pieces in a fixed order and gives up the boatswainbadge and the northsymbol;
// the right one takes the monkey and gives up fin3. When a locker opens, its animation is erased
// and its contents are enabled, while the room's view gains the fitted piece and loses the cover.
const std::string LEFT = "anm_monument_cap1", RIGHT = "anm_monument_cap2";
constexpr Point FROM{24, -36};

// The locker is passed in so that a refusal moves the one the piece belongs to: LEFT for the
// parrot, RIGHT for the monkey.
Refusal Grinds(const std::string& locker) { return {"xx_stone_plate3", Plays(locker, "hh")}; }
}  // namespace

// The second parrot piece needs the first, whose row enables its place. Tried on the first piece's
// place, it gets the same grinding as a refusal.
Zone piratesettlement::Monument() {
  return {.name = "monument",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{30, Afar("monument_collect")},
              UseRow{.item = "stoneparrotpiece1",
                     .fits = {"spr_monument_wing", FROM, 0.6},
                     .room = {Reveal(Afar("monument_wing"))},
                     .here = {Enable("obj_monument_use_stoneparrotpiece2")},
                     .refusal = Grinds(LEFT)},
              UseRow{.item = "stoneparrotpiece2",
                     .needs = {"use_stoneparrotpiece1"},
                     .fits = {"spr_monument_head", FROM, 0.6},
                     .play = Plays(LEFT, "open"),
                     .room = {Reveal(Afar("monument_head")), Erase(Afar("monument_cover2"))},
                     .here = {Enable("spr_monument_boatswainbadge", "spr_monument_northsymbol"), Erase(LEFT)},
                     .refusal = Grinds(LEFT)},
              ReactionRow{"stoneparrotpiece2", "obj_monument_use_stoneparrotpiece1", Grinds(LEFT)},
              ReactionRow{"glue", "bbt_monument_pair", {}},
              PickRow{.item = "boatswainbadge", .room = {Erase(Afar("monument_anchor"))}},
              PickRow{.item = "northsymbol", .everywhere = {Plus("compass")}, .room = {Erase(Afar("monument_north"))}},
              UseRow{.item = "stonemonkey",
                     .fits = {"spr_monument_monkey", FROM, 0.6},
                     .play = Plays(RIGHT, "open"),
                     .room = {Reveal(Afar("monument_monkey")), Erase(Afar("monument_cover1"))},
                     .here = {Enable("spr_monument_fin3"), Erase(RIGHT)},
                     .refusal = Grinds(RIGHT)},
              PickRow{.item = "fin3", .counts_as = "fin3", .room = {Erase(Afar("monument_fin"))}},
          }};
}
