// The kennel. Once the dog has gone off with the ham, its bed turns out to have a lid.
#include "levels/level2/rm_castleyard/castleyard_zones.hpp"

namespace {
// Leads through the kennel by a chain of events: the gammon removes the dog, the broom clears the
// hay, and two metal figures open the lid over the leaf's part. Mongrel is the close-up, and Bed
// is a second one inside it, added as a row. So a step in Bed may have to change three pictures:
// its own by .here, the kennel's by .outer and the yard's by .room.
const std::string DOG = "anm_mongrel_dog", HAY = "anm_mongrel_use_broom", LID = "anm_mongrel_cover";

// The lying torch goes before the clip and the other sprite comes after it, so there are never two
// at once. The idle clip is not awaited and runs on when this act is over.
Act SnatchTorch() {
  Set("spr_mongrel_torch", {.visible = false});
  co_await Clip(DOG, "get_torch");
  Set("spr_mongrel_torch_get", {.visible = true});
  PlayClip(DOG, "idle");
}

// The item names the target, the metal names the clip and the pictures. With metaldog and iron the
// target is obj_mongrel_use_metaldog, the clip use_iron and the picture here spr_mongrel_iron_use.
// The yard's name is passed whole, as the two there share no pattern.
UseRow Figure(std::string item, std::string metal, std::string afar) {
  std::string picture = "spr_mongrel_" + metal;
  return {.item = item,
          .target = "obj_mongrel_use_" + item,
          .needs = {"use_broom"},
          .play = Plays(LID, "use_" + metal),
          .room = {Opaque(afar)},
          .outer = {Opaque(picture + "_zz")},
          .here = {Opaque(picture + "_use")}};
}

Zone Bed() {
  const std::string IRON_AFAR = "castleyard_iron_dog", BRONZE_AFAR = "spr_castleyard_copper_amulet";
  // Each step holds back the next: the broom needs use_gammon, both figures need use_broom, and
  // the leaf's part is enabled only by the row that has both figures in.
  return {
      .name = "mongrel2",
      .frame = NOT_FRAME,
      .end = {{752, 364}},
      .button = {{156, -176}},
      .rows = {
          UseRow{
              .item = "broom",
              .target = "obj_mongrel_use_broom",
              .needs = {"use_gammon"},
              .play = Plays(HAY, "brum"),
              .room = {Erase("spr_castleyard_straw")},
              .outer = {Erase("spr_mongrel_hay_zz")},
              .here = {Enable("obj_mongrel_use_metaldog", "obj_mongrel_use_bronzedog"), Erase(HAY)},
              .refusal = {{.sound = "xx_wood_hatch", .play = Plays(HAY, "brum_hh"), .text = "bbt_mongrel_use_broom"}}},
          PiecesRow{
              .pieces = {Figure("metaldog", "iron", IRON_AFAR), Figure("bronzedog", "bronze", BRONZE_AFAR)},
              .any_place = true,
              .sound = "hide_open1",
              .clip = {LID, "open"},
              .room = {Opaque("spr_castleyard_op"), Erase("obj_castleyard_bed_shut")},
              .outer = {Opaque("spr_mongrel_open_zz"), Erase("obj_mongrel_shut_zz")},
              .here = {Enable("spr_mongrel_leafpart2")},
              .refusal = {{.sound = "xx_wood_hide", .play = Plays(LID, "clck"), .text = "bbt_mongrel_use_metaldog"}}},
          PickRow{.item = "leafpart2",
                  .object = "spr_mongrel_leafpart2",
                  .room = {Erase("spr_castleyard_fangs")},
                  .outer = {Erase("spr_mongrel_leafpart2_zz")},
                  .then = StepBackToRoom},
      }};
}
}  // namespace

Zone castleyard::Mongrel() {
  // The torch does not go to the bar by the row itself. Give hands it over from
  // spr_mongrel_torch_get, the sprite SnatchTorch has just shown, so that name must stay the same
  // in both. The bowl of water and the way to the bed are enabled only by the gammon's row.
  return {.name = "mongrel",
          .rows = {
              Ambience{.sound = "dog_zz_env", .until = "use_gammon"},
              PickRow{.item = "torch",
                      .sound = "get_dog_angry",
                      .play = SnatchTorch,
                      .to_bar = false,
                      .everywhere = {Give("torch", "spr_mongrel_torch_get")},
                      .room = {Erase("spr_castleyard_torch")},
                      .here = {Erase("spr_mongrel_torch")}},
              UseRow{.item = "gammon",
                     .play = Plays(DOG, "use_meat"),
                     .room = {Erase("anm_castleyard_dog")},
                     .here = {Enable("spr_mongrel_bowlwithwater", "gzz_mongrel_mongrel2"),
                              Erase(DOG, "bbt_mongrel_bowl", "bbt_mongrel_heap")},
                     .refusal = {{"xx_dog", Plays(DOG, "click"), Loop(DOG, "idle")}}},
              PickRow{.item = "bowlwithwater", .room = {Erase("spr_castleyard_cup")}},
              Bed(),
          }};
}
