// The carved sea monster. With its horn and its three eyes it moves aside from a niche with a corked bottle.
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"

namespace {
// Builds the sea monster's zone: the horn and the eyes go into the head in either order, and with
// both in place it moves aside from the niche. There the corkscrew draws the cork, which is taken
// at once. The head's pictures are States used twice, during the act and as its lasting effect.
const std::string HEAD = "anm_seamonster_monsterhead", NICHE = "anm_seamonster_niche";

// The pieces are shown first, so that they are already in the head when its clip starts.
Act PutIn(State pictures, std::string clip) {
  pictures();
  co_await Clip(HEAD, clip);
}

// One State serves the act and the here list, so the spike that stays is the one that was put in.
UseRow Horn() {
  State spike = Opaque("spr_seamonster_spike");
  return {.item = "monsterhorn",
          .play = [spike] { return PutIn(spike, "use_spike"); },
          .room = {Reveal("spr_lighthouse_seamonster_horn")},
          .here = {spike},
          .refusal = {{"xx_seemonster", Plays(HEAD, "click")}}};
}

// The three eyes are used together as one item, monstereye, and come from the boat's locker, the
// hut and the stall. The row needs all three events, so one or two eyes are refused. Once they are
// in, the spot that spoke of eyes answers with the remark about the horn, the only piece that can
// still be missing.
UseRow Eyes() {
  State eyes = Opaque("spr_seamonster_eye1", "spr_seamonster_eye2", "spr_seamonster_eye3");
  return {
      .item = "monstereye",
      .needs = {"get_monstereye1", "get_monstereye2", "get_monstereye3"},
      .sound = "use_monstereye1_lighthouse",
      .play = [eyes] { return PutIn(eyes, "use_eye"); },
      .room = {Reveal("spr_lighthouse_seamonster_eye1", "spr_lighthouse_seamonster_eye2",
                      "spr_lighthouse_seamonster_eye3")},
      .here = {eyes, Put("bbt_seamonster_use_monstereye1",
                         {.event_mdown = "*Remark('bbt_seamonster_use_monsterhorn', 'xx_seemonster')"})},
      .refusal = {{.sound = "xx_seemonster", .play = Plays(HEAD, "click"), .text = "bbt_seamonster_use_monstereye1"}}};
}
}  // namespace

// The corkscrew needs the events of both pieces, and its target is switched on only when the head
// has moved. The goldshark stands apart from this chain and can be taken before it; it adds to the
// fisheramulet as the net does.
Zone lighthouse::SeaMonster() {
  return {.name = "seamonster",
          .frame = UNDER_FRAME,
          .stays = true,
          .rows = {
              Note{"paper"},
              PickRow{.item = "goldshark",
                      .everywhere = {Plus("fisheramulet")},
                      .room = {Erase("spr_lighthouse_seamonster_shark")}},
              PiecesRow{.pieces = {Horn(), Eyes()},
                        .sound = "slide_wood_stone1",
                        .play = Plays(HEAD, "open"),
                        .room = {Put("spr_lighthouse_seamonster_head", {.pos_x = -86, .pos_y = 125})},
                        .here = {Enable("obj_seamonster_use_corkscrew"), Put(NICHE, {.visible = true, .input = true}),
                                 Erase(HEAD, "bbt_seamonster_use_monstereye1")}},
              UseRow{.item = "corkscrew",
                     .needs = {"use_monsterhorn", "use_monstereye"},
                     .clip = {NICHE, "get_cork"},
                     .room = {Erase("spr_lighthouse_seamonster_cork")},
                     .here = {Enable("spr_seamonster_cork")},
                     .then = Takes("cork"),
                     .refusal = {{"xx_bottle_shake", Plays(NICHE, "bottle_click")}}},
              PickRow{.item = "cork", .here = {Erase("spr_seamonster_bottle")}},
          }};
}
