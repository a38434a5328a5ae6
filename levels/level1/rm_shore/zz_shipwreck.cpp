// The hole in the wreck: mother's things, a fish in a pool, a kitten, and a sealed box.
#include "levels/common/chapter_start.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/common/puzzle/puzzle_row.hpp"
#include "levels/level1/rm_shore/shipwreck_puzzle.hpp"
#include "levels/level1/rm_shore/shore_zones.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string KITTEN = "anm_shipwreck_cat", BOX = "anm_shipwreck_box";

void TipForNet() {
  if (IsEventDone("get_fishnet") && !IsEventDone("use_fishnet")) ShowTutorial("tutorial_page_4");
}

Act CatchFish() {
  Set("vid_shipwreck_fish", {.visible = false});
  Set({"vid_shipwreck_fish_normal", "vid_shipwreck_fish_add"}, {.visible = true});
  PlayFilm("vid_shipwreck_fish_add");
  co_await Film("vid_shipwreck_fish_normal");
}

Act LureKitten() {
  Set("anm_shipwreck_cat_ball", {.alp = 1});
  Set({KITTEN, "anm_shipwreck_grass"}, {.alp = 0});
  co_await Clip("anm_shipwreck_cat_ball", "use_ball");
}

void KeepKitten(bool yes) {
  LetHappen("get_pet");
  if (!yes) return TutorialSetShown("tutorial_page_14");
  PlayAudio("sfx", "get_inv_sfx");
  PetReturn();
}

// Whichever of the two is pressed: the key comes along, and the kitten asks as long as it has no answer.
void TakeKeyOrKitten() {
  Take("key");
  if (!IsEventDone("get_pet")) PetAsk(KeepKitten);
}

void KittenComesAlong() {
  if (HasPet()) Delete({"anm_shore_cat", "spr_shore_cat_ball", "obj_shipwreck_pet"});
}

}  // namespace

Zone shore::Shipwreck() {
  return {.name = "shipwreck",
          .frame = UNDER_FRAME,
          .stays = true,
          .rows = {
              Hooks{.Open = TipForNet},
              Note{"note"},
              PickRow{.item = "bag", .room = {Erase("spr_shore_shipwreck_bag")}, .then = [] { TipForSatchel(1); }},
              PickRow{.item = "monsterhorn", .room = {Erase("spr_shore_shipwreck_horn")}},

              UseRow{.item = "fishnet",
                     .play = CatchFish,
                     .here = {Offer("spr_shipwreck_fish"),
                              Erase("vid_shipwreck_fish", "vid_shipwreck_fish_normal", "vid_shipwreck_fish_add")},
                     .then = Takes("fish")},
              PickRow{"fish"},

              ReactionRow{.item = "fish",
                          .target = "obj_shipwreck_use_furball",
                          .answer = {"fish_to_kitten", CutsIn("anm_shipwreck_cat_fish", "use_fish", KITTEN)}},
              UseRow{.item = "furball",
                     .look_alikes = {"fishnet"},
                     .play = LureKitten,
                     .room = {Erase("spr_shore_shipwreck_cat"), Reveal("anm_shore_cat", "spr_shore_cat_ball")},
                     .here = {Put("anm_shipwreck_cat_static", {.alp = 1, .input = true}), Opaque("anm_shipwreck_grass"),
                              Offer("spr_shipwreck_key"), Erase("anm_shipwreck_cat_ball", KITTEN)},
                     .refusal = {{"xx_kitten", Plays(KITTEN, "click"), Loop(KITTEN, "hide")}}},
              PickRow{.item = "key", .everywhere = {Plus("bag")}, .press = TakeKeyOrKitten},
              PickRow{.item = "pet",
                      .to_bar = false,
                      .everywhere = {ShowPetButton},
                      .room = {KittenComesAlong},
                      .press = TakeKeyOrKitten},

              ClickRow{.name = "box",
                       .sound = "clk_sign",
                       .play = Plays("anm_shipwreck_mmg_appear", "stamp_appear"),
                       .room = {Reveal("anm_shore_sign")},
                       .here = {Enable("obj_shipwreck_use_magictalisman"), Opaque("anm_shipwreck_mmg_static"),
                                Erase("anm_shipwreck_mmg_appear")}},
              UseRow{.item = "magictalisman",
                     .look_alikes = {"key", "handkerchief", "shard", "tongs", "monstereye", "star", "captaintoken",
                                     "keepersamulet", "goldshark", "silveroctopus"},
                     .needs = {"clk_shipwreck_box"},
                     .play = StandsIn("anm_shipwreck_mmg_use", "mmg_open1", {"anm_shipwreck_mmg_static"}),
                     .room = {Reveal("anm_shore_mg"), Erase("anm_shore_sign")},
                     .here = {Put("obj_shipwreck_mg", {.alp = 1, .input = true}),
                              Erase("anm_shipwreck_mmg_static", "anm_shipwreck_mmg_use")}},
              PuzzleRow{.puzzle = ShipwreckPuzzle(),
                        .needs = {"use_magictalisman"},
                        .room = {Erase("anm_shore_mg", "anm_shore_chest")},
                        .here = {Erase("obj_shipwreck_mg", "obj_shipwreck_box"), Enable("obj_shipwreck_use_lockpick"),
                                 Opaque(BOX)}},
              UseRow{.item = "lockpick",
                     .needs = {"win_shipwreck"},
                     .clip = {BOX, "box_open"},
                     .room = {Reveal("spr_shore_shipwreck_open", "spr_shore_shipwreck_acid"),
                              Erase("spr_shore_shipwreck_cover")},
                     .here = {Enable("spr_shipwreck_acid"), Put(BOX, {.input = true})},
                     .refusal = {{"xx_chest1", Plays(BOX, "hh_box")}}},
              RemarkRow{BOX, {.sound = "xx_chest1", .text = "bbt_shipwreck_box"}},
              PickRow{.item = "acid", .room = {Erase("spr_shore_shipwreck_acid")}},
          }};
}
