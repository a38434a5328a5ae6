// The bathtub under its dripping tap. When it is full, what lay on its bottom floats within reach.
#include "levels/level2/rm_servantsroom/servantsroom_zones.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Describes a close-up whose tap drips until it is turned. Opening it starts Drip, which keeps
// itself going by a timer, and closing it stops that. The carvedfaucet item is first fitted, then
// turned by a click, which ends the dripping, plays the turning film and leaves the tub full, with
// firesymbol free to take.
const std::string DRIP = "anm_tub_water", FITTING = "vid_tub_handle", TURNING = "vid_tub_handle_2",
                  RUNNING = "vid_tub_handle_3";
std::string Afar(const std::string& part) { return "spr_servantsroom_tub_" + part; }

void Drip() {
  // Opening the close-up calls this each time, so a tap already turned must not start dripping
  // again.
  if (IsEventDone("clk_carvedfaucet")) return;
  Set(DRIP, {.alp = 1});
  PlayClip(DRIP, "anm_water_back");
  PlayAudio("sfx", "water_drip");
  // Each call plays one drip and books the next for 8.1 seconds later. The loop lives on this
  // timer alone, so stopping the timer ends it.
  StartTimer("tmr_tub_water", 8.1, Drip);
}

void StopDripping() {
  Set(DRIP, {.alp = 0});
  StopAudio("sfx", "water_drip");
  StopTimer("tmr_tub_water");
}

Act Fill() {
  // The check in Drip would act only at the next round, up to 8.1 seconds on, so picture, sound
  // and timer are stopped here before the film begins.
  StopDripping();
  co_await Film(TURNING);
}
}  // namespace

Zone servantsroom::Tub() {
  return {.name = "tub",
          .rows = {
              Coin{12},
              Hooks{.PreOpen = Drip, .PreClose = StopDripping},
              PickRow{.item = "globe", .room = {Erase(Afar("power"))}},
              UseRow{.item = "carvedfaucet",
                     .play = PlaysFilm(FITTING),
                     .room = {Reveal(Afar("turnable"))},
                     .here = {Opaque(TURNING), Enable("obj_tub_clk_carvedfaucet"),
                              Erase(FITTING, "spr_tub_cap", "spr_tub_water_low")},
                     .refusal = {{"xx_wood_touch", Nudges("spr_tub_cap", {0, -2}, 0.2)}}},
              ClickRow{.name = "carvedfaucet",
                       .event = "clk_carvedfaucet",
                       .sound = "pour_water",
                       .play = Fill,
                       .room = {Reveal(Afar("water")), Erase("anm_servantsroom_drip")},
                       .here = {Opaque("spr_tub_water_full", "spr_tub_handle_rotate", "spr_tub_firesymbol", RUNNING),
                                [] { PlayFilm(RUNNING); }, Enable("spr_tub_firesymbol"),
                                Erase(DRIP, TURNING, "bbt_tub_grid")}},
              PickRow{.item = "firesymbol", .room = {Erase(Afar("item"))}},
          }};
}
