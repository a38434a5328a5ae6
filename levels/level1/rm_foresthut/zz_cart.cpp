// The traveller's cart: two signs free its lock, the lock its door, and the forest guard's emblem the box behind it.
#include "levels/common/ways/gates.hpp"
#include "levels/level1/rm_foresthut/foresthut_zones.hpp"

namespace {
// Builds the cart's zone around a lock that is a game of its own. The two signs open its cover,
// put the lock's gate in place of the zone's and go to the carts game. Winning there sets
// win_carts, which swaps the gates back and lets the door open by itself in open_cart. Then the
// oilcan can be taken, and the forestguardemblem lifts the cover from the boathook and the bucket.
const std::string DOOR = "anm_cart_door", COVER = "anm_cart_cover", GATE = "gzz_foresthut_cart",
                  LOCK_GATE = "gmg_foresthut_carts";
std::string Afar(const std::string& part) { return "spr_foresthut_zz_cart_" + part; }

// The far pictures are numbered crosswise to the signs: travelersign1 shows amulet2, and
// travelersign2 shows amulet.
UseRow Sign(std::string item, std::string picture, std::string from_afar) {
  return {.item = item, .sound = "use_travelersign1_foresthut", .fits = {picture}, .room = {Opaque(Afar(from_afar))}};
}

// The curtain is out of sight just while the cover moves. No row brings it back, so the two
// settings have to stay a pair around the clip.
Act LiftCover() {
  Set("anm_cart_curtain", {.visible = false});
  co_await Clip(COVER, "cover_open");
  Set("anm_cart_curtain", {.visible = true});
}
}  // namespace

// One of GATE and LOCK_GATE is on at a time: the signs turn the first off and the second on, and
// win_carts reverses it. The oilcan takes input from win_carts on, but its pick also needs
// see_open_cart, so it can't be had through a door that is still shut.
Zone foresthut::Cart() {
  return {.name = "cart",
          .opens_after = "mg_carts",
          .rows = {
              PickRow{.item = "fisheramulet", .room = {Erase(Afar("relic"))}, .here = {Erase("anm_cart_fisheramulet")}},
              PiecesRow{.pieces = {Sign("travelersign1", "spr_cart_star1", "amulet2"),
                                   Sign("travelersign2", "spr_cart_star2", "amulet")},
                        .any_place = true,
                        .sound = "slide_wood_smal",
                        .clip = {DOOR, "mmg_open"},
                        .room = {Disable(GATE), Enable(LOCK_GATE), Opaque(Afar("mg_1")), Erase(Afar("slot"))},
                        .then = [] { GotoMg("carts"); },
                        .refusal = {{"xx_door", Plays(DOOR, "door_hh")}},
                        .refusal_texts = Numbered("bbt_cart_use_travelersign", 2)},
              EventRow{.event = "win_carts",
                       .room = {Enable(GATE), Erase(LOCK_GATE)},
                       .here = {Enable("spr_cart_oilcan", "obj_cart_use_forestguardemblem")}},
              CutScene{.name = "open_cart",
                       .needs = {"win_carts"},
                       .sound = "open_door",
                       .play = Plays(DOOR, "door_open1"),
                       .room = {Erase(Afar("mg_1")), Opaque(Afar("op_door"))},
                       .here = {Erase(DOOR, "bbt_cart_door"), Opaque("spr_cart_door_open", "anm_cart_oil")}},
              PickRow{.item = "oilcan",
                      .needs = {"see_open_cart"},
                      .room = {Erase(Afar("oil"))},
                      .here = {Erase("anm_cart_oil")}},
              UseRow{.item = "forestguardemblem",
                     .play = LiftCover,
                     .room = {Opaque(Afar("op_box"))},
                     .here = {Enable("spr_cart_boathook", "spr_cart_bucket"), Erase(COVER, "bbt_cart_curtain")},
                     .refusal = {{"xx_hide_wood2", Plays(COVER, "cover_hh")}}},
              PickRow{.item = "boathook", .room = {Erase(Afar("inv_boathook"))}},
              PickRow{.item = "bucket", .room = {Erase(Afar("bucket"))}},
          }};
}
