// The keeper's stall: a chest for the emerald clover, and a fin that lies too high.
#include "levels/common/help/tutorial.hpp"
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"
#include "shared/interface/playscreen.hpp"

namespace {
// Builds the stall's zone, which has two separate errands. The fin comes down by cat or by broom,
// both ending in the same effects, and can then be picked as pen2. The emeraldclover opens the
// chest, where monstereye3 and the druidchest are taken together. FetchedBy prepares the fin for
// whichever helper is about to play.
const std::string CAT = "anm_shop_use_cat", BROOM = "anm_shop_broom", CHEST = "anm_shop_chest",
                  BROOM_AFAR = "spr_lighthouse_shop_broom";

// Without a pet there is no tip, and the broom does the work.
void TipForCat() {
  if (HasPet()) ShowTutorial("tutorial_page_14");
}

// The fin moves with whoever fetches it down.
State FetchedBy(std::string helper) {
  return [helper] {
    // The fin, its shadow and the picture over it hang on the helper from here on, so its clip
    // carries all three. This has to happen before the clip starts, which is why both ways list it
    // under before.
    for (auto picture : {"spr_shop_pen2", "spr_shop_pen_shadow", "spr_shop_pen2_add"}) Attach(picture, helper);
    // With the cat as helper this shows the cat and hides the broom; with the broom it is the
    // other way round.
    Set(CAT, {.visible = helper == CAT});
    // The broom is also seen from the room, so both its pictures change together.
    Set({BROOM, BROOM_AFAR}, {.visible = helper == BROOM});
  };
}
}  // namespace

// The fin takes presses only after it is down. Both helpers are put on their last frame whichever
// was used, so the effects needn't know who fetched it. The pick counts as pen1, which makes it
// one more of the kind found at the barrel.
Zone lighthouse::Shop() {
  return {.name = "shop",
          .rows = {
              Coin{3},
              Hooks{.PreOpen = TipForCat},
              PetRow{.number = 1,
                     .by_cat = {.play = Plays(CAT, "use_cat"), .before = {FetchedBy(CAT)}},
                     .by_hand = {.sound = "clk_broom", .play = Plays(BROOM, "DoAnim"), .before = {FetchedBy(BROOM)}},
                     .room = {Erase(BROOM_AFAR), Put("spr_lighthouse_shop_lever", {.pos_x = 275, .pos_y = 557})},
                     .here = {Put("spr_shop_pen2", {.input = true}), Put("gfx_shop_pen2", {.active = true}),
                              LastFrame(CAT, "use_cat"), LastFrame(BROOM, "DoAnim")}},
              PickRow{.item = "pen2",
                      .counts_as = "pen1",
                      .counter = "txt_inv_pen_1_count",
                      .room = {Erase("spr_lighthouse_shop_lever")},
                      .here = {Erase("spr_shop_pen_shadow", "spr_shop_pen2_add")}},

              UseRow{.item = "emeraldclover",
                     .play = Plays(CHEST, "open"),
                     .room = {Reveal("spr_lighthouse_shop_open")},
                     .here = {Enable("spr_shop_druidchest", "spr_shop_monstereye3"),
                              Put("anm_shop_chest_opened", {.visible = true, .input = true}), Erase(CHEST)},
                     .refusal = {{"xx_basket", Plays(CHEST, "click")}}},
              RemarkRow{"anm_shop_chest_opened", {.sound = "xx_basket", .text = "bbt_shop_chest"}},
              // Who takes one takes the other.
              PickRow{.item = "monstereye3",
                      .counts_as = "monstereye",
                      .room = {Erase("spr_lighthouse_shop_eye")},
                      .then = Takes("druidchest")},
              PickRow{.item = "druidchest", .room = {Erase("spr_lighthouse_shop_box")}, .then = Takes("monstereye3")},
          }};
}
