// The two stone hands that carry the stair. One opens for three jewels, the other for a piece of its bracelet.
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"
#include "shared/progress.hpp"

namespace {
const std::string LEFT = "handl1", RIGHT = "handl2";
std::string Afar(const std::string& part) { return "spr_firstfloor_brushes_" + part; }
std::string Open(const std::string& hand) { return "anm_brushes_" + hand; }
std::string Shut(const std::string& hand) { return Open(hand) + "_hh"; }

// For LEFT this names the animation anm_brushes_handl1, its clip handl1_open, and in the list the
// shut hand's animation, anm_brushes_handl1_hh.
LastingClip Unclenches(const std::string& hand) { return {Open(hand), hand + "_open", {Shut(hand)}}; }

// The sprite and its gfx go by the item held, the erased text by what the hand asked for, hence
// pairs such as "roomkey" with "brilliant".
States HoldsOut(const std::string& item, const std::string& wish) {
  return {Enable("spr_brushes_" + item), Put("gfx_brushes_" + item, {.active = true}),
          Erase("bbt_brushes_use_" + wish)};
}

Act Clench() {
  // Not awaited, so the pouch moves along with the hand. Once get_pouch is done there is no pouch
  // left to move.
  if (!IsEventDone("get_pouch")) PlayClip("anm_brushes_pouch", "handl1_hh_pouch");
  co_await Clip(Shut(LEFT), "handl1_hh");
}

// The socket number ties the close sprite to the far one: "1" fits spr_brushes_hands_left_diamond1
// and reveals spr_firstfloor_brushes_diamond1.
UseRow Jewel(std::string item, std::string socket) {
  return {.item = item,
          .sound = "use_brilliantasherah_firstfloor",
          .fits = {"spr_brushes_hands_left_diamond" + socket, {-15, -5}},
          .room = {Reveal(Afar("diamond" + socket))}};
}
}  // namespace

Zone firstfloor::Brushes() {
  return {.name = "brushes",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{11},
              PickRow{.item = "pouch", .room = {Erase(Afar("pouch"))}},
              PiecesRow{.pieces = {Jewel("diamondradiant", "1"), Jewel("brilliantasherah", "2"),
                                   Jewel("diamondbriolette", "3")},
                        .sound = "stone_stress1",
                        .clip = Unclenches(LEFT),
                        .room = {Erase(Afar(LEFT)), Reveal(Afar(LEFT + "_open"))},
                        .here = HoldsOut("roomkey", "brilliant"),
                        .refusal = {{.sound = "xx_stone_stress", .play = Clench, .text = "bbt_brushes_use_brilliant"}}},
              PickRow{.item = "roomkey",
                      .room = {Erase(Afar("key")), Put("gzz_firstfloor_brushes_aim", {.pos_x = 79, .pos_y = 7})},
                      .here = {Erase("spr_brushes_hands_left_roomkey_patch")}},
              UseRow{.item = "braceletpiece",
                     .clip = Unclenches(RIGHT),
                     .room = {Erase(Afar(RIGHT)), Reveal(Afar(RIGHT + "_open"), Afar("bracelet"))},
                     .here = HoldsOut("bloodsuckerssymbol2", "braceletpiece"),
                     .refusal = {{"xx_stone_stress", Plays(Shut(RIGHT), "handl2_hh")}}},
              PickRow{.item = "bloodsuckerssymbol2", .room = {Erase(Afar("spiralamulet"))}},
          }};
}
