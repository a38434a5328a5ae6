// The weedy wall: a bush over a stone door with three hollows, and a root that glows under the ground.
#include "levels/level3/rm_harbor/harbor_zones.hpp"

namespace {
// Builds the table of the weedy wall, with two chains that do not wait for each other. The
// billhook clears the bush and offers the three hollows; three druid symbols then open the stone
// door and enable the crosshammers. The shovel digs up the white root, which can be picked up
// afterwards. Each step also changes the harbour's picture of the wall, whose names Afar builds.
const std::string BUSH = "anm_weedywall_flower", DOOR = "anm_weedywall_door", GROUND = "anm_weedywall_root_hh",
                  GLOW = "anm_weedywall_light_root", DIGGING = "anm_weedywall_shovel";
std::string Afar(const std::string& part) { return "spr_harbor_weedywall_" + part; }

// The hollows close by and in the far picture are numbered differently, so two numbers are passed.
// Symbol("1", "2") takes "druidsymbol1" and fits it in "spr_weedywall_door_amulet1", but reveals
// "spr_harbor_weedywall_amulet2"; 2 goes with 3, and 3 with 1. Each symbol also needs
// "use_billhook", since the bush covers the door until then.
UseRow Symbol(std::string number, std::string from_afar) {
  return {.item = "druidsymbol" + number,
          .needs = {"use_billhook"},
          .sound = "use_druidsymbol1_harbor",
          .fits = {"spr_weedywall_door_amulet" + number, {15, 10}, 0.6},
          .room = {Reveal(Afar("amulet" + from_afar))}};
}
}  // namespace

// The far "op" picture is revealed when the door opens and erased when the crosshammers are taken,
// so it belongs to the time between the two. The shovel only conceals the far root, and picking up
// the white root erases it for good. GLOW + "2" is "anm_weedywall_light_root2", the picture the
// shovel's row made opaque.
Zone harbor::WeedyWall() {
  // The refusals of billhook and shovel also name a loop to go on with. For the bush it is on the
  // same animation, but the shovel's refusal plays on GROUND and its loop on GLOW.
  return {.name = "weedywall",
          .rows = {
              Coin{17, ""},
              PickRow{.item = "powersymbolpiece2", .room = {Erase(Afar("powersymbolpiece"))}},
              UseRow{.item = "billhook",
                     .look_alikes = {"powersymbolpiece1"},
                     .play = Plays(BUSH, "pruner"),
                     .room = {Erase(Afar("bush")), Reveal(Afar("stumps"))},
                     .here = {Offer("obj_weedywall_use_druidsymbol1", "obj_weedywall_use_druidsymbol2",
                                    "obj_weedywall_use_druidsymbol3"),
                              Opaque("anm_weedywall_flower2"), Erase(BUSH)},
                     .refusal = {{"xx_stone_plate4", Plays(BUSH, "hh_flower"), Loop(BUSH, "flower")}}},
              PiecesRow{.pieces = {Symbol("1", "2"), Symbol("2", "3"), Symbol("3", "1")},
                        .sound = "slide_stone_plate1",
                        .clip = {DOOR, "door_open"},
                        .room = {Reveal(Afar("op")), Erase(Afar("stone_1"))},
                        .here = {Enable("spr_weedywall_crosshammers"),
                                 Erase("spr_weedywall_door_amulet1", "spr_weedywall_door_amulet2",
                                       "spr_weedywall_door_amulet3")},
                        .refusal = {{"xx_stone_plate4", Plays(DOOR, "door_hh")}},
                        .refusal_texts = Numbered("bbt_weedywall_use_druidsymbol", 3)},
              PickRow{.item = "crosshammers", .everywhere = {Plus("smithbag")}, .room = {Erase(Afar("op"))}},
              UseRow{.item = "shovel",
                     .look_alikes = {"billhook", "powersymbolpiece1"},
                     .play = StandsIn(DIGGING, "shovel", {GROUND, GLOW}),
                     .room = {Reveal(Afar("pit"), Afar("whiteroot")), Conceal(Afar("root"))},
                     .here = {Opaque("spr_weedywall_whiteroot"), Enable("spr_weedywall_whiteroot"),
                              Opaque("spr_weedywall_pit", "anm_weedywall_light_root2"), Erase(GROUND, DIGGING, GLOW)},
                     .refusal = {{"xx_ground", Plays(GROUND, "light_root_hh"), Loop(GLOW, "light_root")}}},
              PickRow{.item = "whiteroot",
                      .room = {Erase(Afar("root"), Afar("whiteroot"), "anm_harbor_weedywall_wall")},
                      .here = {Erase(GLOW + "2")}},
          }};
}
