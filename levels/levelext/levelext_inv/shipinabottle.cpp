// The ship in a bottle: the hammer frees it, and under three masts it opens its hatch for the key.
#include "levels/levelext/levelext_inv/levelext_items.hpp"
#include "shared/progress.hpp"

namespace {
const std::string BOTTLE = "anm_shipinabottle_bootle", SHIP = "anm_shipinabottle_ship";
// The events get_smallpillars1 to get_smallpillars3. The plus and the masts' row both go by this
// list, so the ship is lit by just the masts it will accept.
const std::vector<std::string> MASTS = Numbered("get_smallpillars", 3);
}  // namespace

// The hammer's row erases the bottle and enables the place for the masts. The masts go in together
// under the one event use_smallpillars3: they need the hammer's event, and only_if refuses them
// while one is still to be found. That event then releases the key.
Holder levelext::ShipInABottle() {
  return {
      .name = "shipinabottle",
      .has_more = [] { return AllDone(MASTS); },
      .rows = {
          UseRow{.item = "hammer_ext",
                 .play = Plays(BOTTLE, "use_hammer"),
                 .everywhere = {Erase("spr_inv_shipinabottle"), Reveal("inv_shipinabottle_open")},
                 .here = {Erase(BOTTLE), Reveal("shipinabottle_shards"), Enable("obj_shipinabottle_use_smallpillars3")},
                 .refusal = {{.sound = "xx_bottle",
                              .play = Plays(BOTTLE, "anm_hh_bottle"),
                              .text = "bbt_shipinabottle_use_hammer_ext"}}},
          UseRow{.item = "smallpillars",
                 .event = "use_smallpillars3",
                 .target = "obj_shipinabottle_use_smallpillars3",
                 .needs = {"use_hammer_ext"},
                 .only_if = [] { return AllDone(MASTS); },
                 .sound = "use_smallpillars3_shipinabottle",
                 .clip = {SHIP, "anm_use_masts_open"},
                 .refusal = {{.sound = "xx_wood_touch1",
                              .play = Plays(SHIP, "anm_hh_ship"),
                              .text = "bbt_shipinabottle_use_smallpillars3"}}},
          YieldRow{.item = "holdkey", .needs = {"use_smallpillars3"}},
      }};
}
