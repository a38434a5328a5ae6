// The Tall Cabinet: upper doors for the diamond, a casket behind them for the signet, and lower doors that need the
// key.
#include "levels/level1/rm_corridor/corridor_zones.hpp"

namespace {
// Builds the zone of the tall cabinet. The diamond opens the upper doors and is given back; only
// then can the signet open the casket, which holds a rune and a note. The lower doors depend on
// neither and need just the key.
const std::string UPPER = "anm_highcabinet_doors_top", LOWER = "anm_highcabinet_doors_bot",
                  CASKET = "anm_highcabinet_casket";
std::string Afar(const std::string& part) { return "spr_corridor_highcabinet_" + part; }

// Takes its State by value, so the coroutine has a copy of its own through the wait of 0.9.
Act GiveBack(State diamond) {
  co_await Wait(0.9);
  diamond();
}

// The comb is taken before the doors move, as no row requires it to be picked up first. GiveBack
// is not awaited, so the diamond returns while the clip is still running.
Act TurnDiamond(State diamond_back) {
  Take("comb");
  GiveBack(diamond_back);
  co_await Clip(UPPER, "anm_use_diamond");
}

UseRow Diamond() {
  // Both the act and .everywhere run this State: the act for the right moment, .everywhere so the
  // diamond comes back even without the act. Once keeps that from giving two.
  State back = Once(Give("diamond", "spr_highcabinet_diamond_copy"));
  return {.item = "diamond",
          .play = [back] { return TurnDiamond(back); },
          .everywhere = {back},
          .room = {Reveal(Afar("op_1"))},
          .here = {Enable("obj_highcabinet_use_signet"), LastFrame(UPPER, "anm_use_diamond")},
          .refusal = {{"xx_cabinet_door1", Plays(UPPER, "anm_hh_diamond_doors")}}};
}
}  // namespace

Zone corridor::HighCabinet() {
  return {.name = "highcabinet",
          .rows = {
              PickRow{.item = "comb",
                      .everywhere = {Plus("druidchest")},
                      .room = {Erase(Afar("barrette"))},
                      .here = {Erase("spr_highcabinet_comb_over")}},
              Diamond(),
              UseRow{.item = "signet",
                     .needs = {"use_diamond"},
                     .clip = {CASKET, "anm_use_ring"},
                     .room = {Reveal(Afar("op_casket"))},
                     .here = {Enable("spr_highcabinet_rune2", "spr_highcabinet_note")},
                     .refusal = {{"xx_casket", Plays(CASKET, "anm_hh_casket")}}},
              PickRow{.item = "rune2", .room = {Erase(Afar("rune"))}},
              Note{"note"},
              UseRow{.item = "cabinetkey",
                     .clip = {LOWER, "anm_use_key"},
                     .room = {Enable("gho_corridor_cabinetal"), Reveal(Afar("op_2"), "anm_corridor_ho_light")},
                     .refusal = {{"xx_cabinet_door", Plays(LOWER, "anm_hh_big_door")}}},
          }};
}
