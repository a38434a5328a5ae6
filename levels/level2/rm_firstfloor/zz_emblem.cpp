// The Three Shields. Each falls aside when its charges are back on it.
#include "levels/common/help/texts.hpp"
#include "levels/level2/rm_firstfloor/firstfloor_zones.hpp"

namespace {
// Builds the rows for three shields, each with something behind it. Charge makes the row for one
// piece, Scepter alters such a row, and Shield gathers pieces into a PiecesRow with a common fall
// and refusal. When a shield's pieces are in, its .here enables the hidden item, which the PickRow
// after it in the table lets the player take.
std::string Afar(const std::string& part) { return "spr_firstfloor_emblem_" + part; }

// A piece may borrow another's sound: the globe plays use_scepter_firstfloor, the black rose
// use_blackbutterfly_firstfloor. The bear passes no change afar, since afar may stay empty.
UseRow Charge(std::string item, std::string picture, std::string sounds_like, States afar = {},
              std::vector<std::string> look_alikes = {}) {
  return {.item = item,
          .look_alikes = look_alikes,
          .sound = "use_" + sounds_like + "_firstfloor",
          .fits = {"spr_emblem_" + picture, {0, -10}, 0.6},
          .room = afar};
}

// The item is scepter2, but its event, target and text go without the 2, so they are set by hand
// after Charge has filled in the rest.
UseRow Scepter() {
  UseRow use = Charge("scepter2", "scepter", "scepter", {Reveal(Afar("scepter"))});
  use.event = "use_scepter";
  use.target = "obj_emblem_use_scepter";
  use.then = [] { ShowBbt("bbt_emblem_use_scepter_after"); };
  return use;
}

// The texts stand in the same order as the charges. The third shield passes none.
PiecesRow Shield(int number, std::vector<UseRow> charges, std::string sound, std::string hidden,
                 std::vector<std::string> texts = {}) {
  // Clips are numbered against the shields: shield 1 plays anm_shield_3, shield 2 anm_shield_2 and
  // shield 3 anm_shield_1.
  std::string shield = "shield" + std::to_string(number), clip = "anm_shield_" + std::to_string(4 - number);
  return {.pieces = charges,
          .sound = sound,
          .play = StandsIn("anm_emblem_" + shield, clip, {"spr_emblem_" + shield}),
          .room = {Erase(Afar(shield))},
          .here = {Enable("spr_emblem_" + hidden), Erase("spr_emblem_" + shield, "anm_emblem_" + shield)},
          .refusal = {{"xx_metal_shield", Nudges("spr_emblem_" + shield, {0, 4})}},
          .refusal_texts = texts};
}
}  // namespace

Zone firstfloor::Emblem() {
  // Look-alikes can come from elsewhere: the bear's are bronzedog, picked up in this zone, and
  // metaldog, picked up at the floor plate.
  return {
      .name = "emblem",
      .frame = UNDER_FRAME,
      .rows = {
          PickRow{.item = "bronzedog", .room = {Erase(Afar("head"))}},
          Shield(1, {Scepter(), Charge("globe", "ball", "scepter", {Reveal(Afar("power"))})}, "hide_open3_metal",
                 "shardofglasspainting3", {"bbt_emblem_use_scepter", "bbt_emblem_use_globe"}),
          PickRow{.item = "shardofglasspainting3", .room = {Erase(Afar("glass"))}},
          Shield(2,
                 {Charge("blackbutterfly", "butterfly", "blackbutterfly", {Reveal(Afar("butterfly"))}),
                  Charge("blackrose", "rose", "blackbutterfly", {Reveal(Afar("rose"))}, {"goldflower", "fleurdelis"})},
                 "drop_metal_shield", "bloodbadge2", {"bbt_emblem_use_blackbutterfly", "bbt_emblem_use_blackrose"}),
          PickRow{.item = "bloodbadge2", .room = {Erase(Afar("blood"))}},
          Shield(3, {Charge("bear", "bear", "bear", {}, {"bronzedog", "metaldog"})}, "", "ovalpiece"),
          PickRow{.item = "ovalpiece", .room = {Erase(Afar("oval"))}},
      }};
}
