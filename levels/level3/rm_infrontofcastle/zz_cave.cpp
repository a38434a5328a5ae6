// The cave's mouth behind its curtain of fire, and a parrot that sits on the surgeon's staff.
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"
#include "platform/platform.hpp"

namespace {
const std::string PARROT = "anm_cave_bird1", SLOT = "anm_cave_slot_fire_statik", EBBING = "anm_cave_lava_ending";
std::string Afar(const std::string& part) { return "spr_infrontofcastle_cave_" + part; }

Act Scold() {
  co_await Clip(PARROT, "birdhh");
  PlayClip(PARROT, "bird1");
}

Act FlyOff() {
  PlayClip(PARROT, "bird2");
  co_await Moved(PARROT, Key::pos_xy, At{0.4, Point{150, -100}}, At{1.1, Point{-60, -320}});
}

Act Pounce() {
  PlayClip("anm_cave_use_cat", "DoAnim");
  co_await Wait(0.3);
  co_await Clip(PARROT, "birdhh");
  co_await FlyOff();
  co_await Wait(0.4);
}

Act StopFire() {
  Delete(SLOT);
  co_await Clip("anm_cave_fire", "fire");
  Swap("obj_cave_lava", EBBING);
  co_await Clip(EBBING, "ending");
}
}  // namespace

Zone infrontofcastle::Cave() {
  return {.name = "cave",
          .rows = {
              Ambience{.sound = "lava_env", .until = "use_flamesymbol"},
              PetRow{.number = 6,
                     .by_cat = {.play = Pounce},
                     .by_hand = {.sound = "clk_parrot", .play = FlyOff},
                     .room = {Erase(Afar("bird"))},
                     .here = {Enable("spr_cave_caduceus"), Erase("obj_cave_bird")},
                     .then = Takes("caduceus"),
                     .refusal = {{"xx_parrot", Scold}}},
              PickRow{.item = "caduceus", .room = {Erase(Afar("inv_caduceus"))}},
              RemarkRow{"obj_cave_lava", {.text = "bbt_cave_use_flamesymbol"}},
              UseRow{.item = "flamesymbol",
                     .play = StopFire,
                     .room = {Reveal(Afar("amulet_fire")), Offer("gho_infrontofcastle_ofcave"),
                              Erase("vid_infrontofcastle_cave_lava")},
                     .here = {Erase("obj_cave_lava", SLOT, EBBING), LastFrame("anm_cave_fire", "fire")},
                     .refusal = {{.play = Plays("anm_cave_slot_fire", "slot_fire")}}},
          }};
}
