// The storeroom's door: something is wedged over it, a vassal's badge opens it, and behind it one needs a light.
#include "levels/level2/rm_castleyard/castleyard_zones.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"

namespace {
// Handles two separate matters at one door. The lid's part is fetched by the cat or taken by hand,
// and ArrangeAfar keeps the yard's picture of it in step. The door itself takes two items in turn:
// the badge opens it and enables the place for the torch, and the burning torch then offers the
// way into the storeroom.
const std::string DOOR = "anm_storeroomdoor_door", CAT = "anm_storeroomdoor_cat",
                  LID_PART = "spr_storeroomdoor_lidpart";

// For the cat the lid's part lies out of reach, on the ledge; else on the keg.
void ArrangeAfar() {
  // High only while there is a pet and use_pet3 is still to come. Without a pet, or after that
  // event, it is low. The answer can change, so this runs at the level's beginning and again in
  // the pet's row.
  bool high = HasPet() && !IsEventDone("use_pet3");
  Set("castleyard_lidpart_high", {.visible = high});
  Set("castleyard_lidpart_low", {.visible = !high});
}

void TakeByHand() {
  // With a pet the part is left on offer for its own pick-up row. Without one the hand is already
  // there, so it is taken at once.
  if (!HasPet()) Take("lidpart");
}
}  // namespace

Zone castleyard::StoreroomDoor() {
  return {.name = "storeroomdoor",
          .rows = {
              PickRow{.item = "chisel", .room = {Erase("spr_castleyard_chisel")}},
              EventRow{.event = "beg_level2", .room = {ArrangeAfar}},
              PetRow{.number = 3,
                     .by_cat = {.play = Plays(CAT, "use_cat"), .before = {Reveal(CAT)}},
                     .by_hand = {.before = {Reveal(LID_PART)}},
                     .room = {ArrangeAfar},
                     .here = {Offer(LID_PART), Erase(CAT)},
                     .then = TakeByHand,
                     .refusal = Refusal{}},
              PickRow{.item = "lidpart", .room = {Erase("spr_castleyard_amulet2")}},
              UseRow{.item = "vampirevassalbadge",
                     .look_alikes = {"chisel"},
                     .takes = {"chisel"},
                     .clip = {DOOR, "anm_use_badge_open_door"},
                     .room = {Erase("spr_castleyard_close")},
                     .here = {Enable("obj_storeroomdoor_use_brighttorch")},
                     .refusal = {{"xx_door2", Plays(DOOR, "anm_door_hh")}}},
              UseRow{.item = "brighttorch",
                     .look_alikes = {"scepter2"},
                     .needs = {"use_vampirevassalbadge"},
                     .clip = {DOOR, "anm_use_torch"},
                     .room = {Offer("gho_castleyard_ofstoreroom"), Opaque("spr_castleyard_ho")},
                     .here = {Erase("bbt_storeroomdoor_lamp", "bbt_storeroomdoor_hams")}},
          }};
}
