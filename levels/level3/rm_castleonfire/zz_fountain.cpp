// The Dragon Fountain. With claw and wing back in place it runs dry.
#include "levels/level3/rm_castleonfire/castleonfire_zones.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string WATER = "obj_fountain_water", DRAINING = "anm_fountain_drain";
std::string Afar(const std::string& part) { return "spr_castleonfire_fountain_" + part; }

// From afar it is heard only until one has been near.
void HushAfar() { StopAudio("env", "fountain_rm_env", 1); }

UseRow Limb(std::string item, std::string limb, std::string from_afar) {
  std::string clip = "water_" + limb, animation = "anm_fountain_" + clip;
  return {.item = item,
          .sound = "use_dragonwing_castleonfire",
          .clip = {animation, clip},
          .room = {Opaque(Afar(from_afar))}};
}
}  // namespace

Zone castleonfire::Fountain() {
  return {.name = "fountain",
          .frame = UNDER_FRAME,
          .rows = {
              Coin{24, Afar("collect_24")},
              Ambience{.sound = "fountain_env", .until_all = {"use_dragonclutch", "use_dragonwing"}},
              Hooks{.PreOpen = HushAfar, .PreClose = HushAfar},
              PickRow{.item = "captainbadge", .room = {Erase(Afar("inv_captainbadge"))}},
              PiecesRow{.pieces = {Limb("dragonclutch", "paw", "leg"), Limb("dragonwing", "wing", "wing")},
                        .sound = "draining_water",
                        .play = StandsIn(DRAINING, "drain", {WATER}),
                        .room = {Erase("vid_castleonfire_fountain", Afar("water")), Reveal(Afar("guardemblem"))},
                        .here = {Erase(WATER, DRAINING, "bbt_fountain_water"), Offer("spr_fountain_guardemblem")}},
              ReactionRow{"serpentsymbol", "obj_fountain_use_dragonclutch", {}},
              ReactionRow{"serpentsymbol", "obj_fountain_use_dragonwing", {}},
              ReactionRow{"firebrand", "bbt_fountain_dragon", {}},
              PickRow{.item = "guardemblem", .room = {Erase(Afar("guardemblem"))}},
          }};
}
