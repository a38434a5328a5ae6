// The carving in the cabin wall. A coin lifts it, and behind it each rank has a locker of its own.
#include "levels/levelext/rm_schooner/schooner_zones.hpp"

namespace {
const std::string PLATE = "anm_hiddencompartment_plate";

std::string Near(const std::string& thing) { return "spr_hiddencompartment_" + thing; }
std::string Afar(const std::string& thing) { return "spr_schooner_hiddencompartment_" + thing; }

struct Locker {
  std::string badge, door, opens, rattles, from_afar;
  std::vector<std::string> holds;
  std::optional<std::string> sound{};
  std::vector<std::string> needs{"use_coin"};

  void Bind(Place& place) const {
    std::string animation = "anm_hiddencompartment_" + door;
    States open{Erase(animation)};
    for (auto& thing : holds) open.push_back(Enable(Near(thing)));
    place.Follow("use_coin", {.here = {Enable(place.Object("obj", "use_" + badge))}});
    place.Add({UseRow{.item = badge,
                      .needs = needs,
                      .sound = sound,
                      .play = Plays(animation, opens),
                      .room = {Erase(Afar(from_afar))},
                      .here = open,
                      .refusal = {{"xx_wood_stone", Plays(animation, rattles)}}}});
  }
};
}  // namespace

Zone schooner::Compartment() {
  const std::string SOUND = "use_chiefbadgehalf_schooner";
  return {.name = "hiddencompartment",
          .frame = UNDER_FRAME,
          .rows = {
              SmallMast(2, Near("smallpillars2"), Afar("bas_relief_mast")),
              PickRow{.item = "saloonkeeperbadgepart1", .room = {Erase(Afar("part"))}},
              UseRow{.item = "coin",
                     .takes = {"smallpillars2", "saloonkeeperbadgepart1"},
                     .play = Plays(PLATE, "anm_use_coin"),
                     .room = {Erase(Afar("bas_relief"))},
                     .here = {Erase(PLATE)},
                     .refusal = {{"xx_wood_plate", Plays(PLATE, "anm_plate_hh")}}},
              Locker{"sailorboybadge", "boat", "anm_use_oar", "anm_hh_door_oar", "cover_1", {"hammer_ext"}, SOUND},
              PickRow{.item = "hammer_ext", .everywhere = {Plus("shipinabottle")}, .room = {Erase(Afar("hammer"))}},
              Locker{.badge = "chiefbadgehalf1",
                     .door = "trident",
                     .opens = "anm_use_tridents",
                     .rattles = "anm_hh_trident_door",
                     .from_afar = "cover_2",
                     .holds = {"skullandbones", "smallpillars3"},
                     .sound = SOUND,
                     .needs = {"use_coin", "get_chiefbadgehalf1", "get_chiefbadgehalf2"}},
              PickRow{.item = "skullandbones", .room = {Erase(Afar("skull"))}},
              SmallMast(3, Near("smallpillars3"), Afar("mast")),
              Locker{"boatswainbadge",
                     "anchor",
                     "anm_use_anchor",
                     "anm_hh_door_anchor",
                     "cover_3",
                     {"saloonkeeperbadgepart3"}},
              PickRow{.item = "saloonkeeperbadgepart3", .room = {Erase(Afar("emblem_innkeeper"))}},
          }};
}
