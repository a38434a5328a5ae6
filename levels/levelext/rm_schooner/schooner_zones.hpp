// The zones on the schooner's deck, and the pieces that lie in more than one of them.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace schooner {
Zone Hold();
Zone Mast();
Zone Lantern();
Zone Compartment();

// One of three for the ship in the bottle, which takes them once its glass is broken.
inline PickRow SmallMast(int number, std::string object, std::string from_afar) {
  return {.item = "smallpillars" + std::to_string(number),
          .object = object,
          .counts_as = "smallpillars",
          .everywhere = {IfAllDone({"get_smallpillars1", "get_smallpillars2", "get_smallpillars3", "use_hammer_ext"},
                                   {Plus("shipinabottle")})},
          .room = {Erase(from_afar)}};
}

// The two are one item, which shows the whole badge once both are there.
inline PickRow BadgeHalf(int number, std::string object, std::string from_afar) {
  const std::string PICTURES = "assets/levels/levelext/levelext_inv/items/";
  return {.item = "chiefbadgehalf" + std::to_string(number),
          .object = object,
          .counts_as = "chiefbadgehalf1",
          .flying = PICTURES + "inv_chiefbadgehalf1",
          .everywhere = {IfAllDone({"get_chiefbadgehalf1", "get_chiefbadgehalf2"},
                                   {Put("inv_chiefbadgehalf1", {.res = PICTURES + "inv_chiefbadge"})})},
          .room = {Erase(from_afar)}};
}
}  // namespace schooner
