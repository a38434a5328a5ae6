// The shop with its two lattices, one the gardener's and one the carpenter's.
#include "levels/level3/rm_harbor/harbor_zones.hpp"

namespace {
// Builds the shop's table of things to pick up and two lattices, both made by one helper. Each
// lattice opens to its own symbol and enables two things, which later rows let the player take:
// pulverizer and billhook on the left, file and grasphalf on the right. What is taken or opened
// here is also erased from the harbour's own picture of the shop, whose names Afar builds.
std::string Afar(const std::string& part) { return "spr_harbor_shop_" + part; }

UseRow Lattice(std::string item, std::string side, std::string from_afar, std::string one, std::string other,
               std::vector<std::string> look_alikes) {
  // Side "left" gives the clip "door_left", played on "anm_shop3_door_left", and the shut picture
  // "anm_shop3_door_left_hh", which also plays the refusal.
  std::string clip = "door_" + side, opening = "anm_shop3_" + clip, shut = opening + "_hh";
  return {.item = item,
          .look_alikes = look_alikes,
          .play = StandsIn(opening, clip, {shut}),
          .room = {Erase(Afar(from_afar))},
          .here = {Enable("spr_shop3_" + one, "spr_shop3_" + other), Erase("obj_shop3_" + side)},
          .refusal = {{"xx_lattice2", Plays(shut, clip + "_hh")}}};
}
}  // namespace

// The names in the far picture do not follow the items: the billhook is erased there as "pruner",
// while "billhook" goes with the grasphalf. The lattices are crossed too, left with "door_2" and
// right with "door_1".
Zone harbor::Shop() {
  return {.name = "shop3",
          .rows = {
              Coin{18, Afar("collect")},
              PickRow{.item = "horseshoe", .room = {Erase(Afar("horseshoe"))}},
              PickRow{.item = "druidsymbol2", .room = {Erase(Afar("druidsymbol2"))}},
              Lattice("guardenersymbol", "left", "door_2", "pulverizer", "billhook",
                      {"druidsymbol1", "druidsymbol2", "druidsymbol3"}),
              PickRow{.item = "billhook", .room = {Erase(Afar("pruner"))}},
              PickRow{.item = "pulverizer", .everywhere = {Plus("pulverizer")}, .room = {Erase(Afar("spray"))}},
              Lattice("carpentersymbol", "right", "door_1", "file", "grasphalf", {"crosshammers", "crossswords"}),
              PickRow{.item = "file", .room = {Erase(Afar("file"))}},
              PickRow{.item = "grasphalf", .everywhere = {Plus("grasp")}, .room = {Erase(Afar("billhook"))}},
          }};
}
