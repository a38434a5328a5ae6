// A pirate who sleeps too lightly for anyone to touch his bag.
#include "levels/levelext/rm_saloon/saloon_zones.hpp"
#include "platform/platform.hpp"

namespace {
const std::string BAG = "anm_pirate_bag", DOZING = "anm_pirate_pirate_wakeup", MANDOLIN = "spr_pirate_mandolin",
                  SLEEPER = "obj_pirate_sleeper", HIS_BAG = "obj_pirate_his_bag";
std::string Afar(const std::string& part) { return "spr_saloon_pirate_" + part; }

Act PullRapier() {
  Animate("spr_pirate_rapier", Key::pos_xy, {{0, 0}, {0.5, Point{-80, -220}}}, {.relative = true});
  co_await Wait(0.5);
}

Act Stir() {
  co_await Clip(DOZING, "stir");
  PlayClip(DOZING, "doze");
}
}  // namespace

Zone saloon::Pirate() {
  const Refusal WAKES{.play = Stir, .text = "bbt_pirate_use_buckle_wrong"};
  return {.name = "pirate",
          .frame = UNDER_FRAME,
          .rows = {
              Ambience{"pirate_env"},
              PickRow{.item = "rapier", .sound = "get_rapier", .play = PullRapier, .room = {Erase(Afar("rapir"))}},
              RemarkRow{SLEEPER, WAKES},
              RemarkRow{HIS_BAG, WAKES},
              ReactionRow{"buckle", HIS_BAG, WAKES},
              ClickRow{.name = "hit",
                       .area = MANDOLIN,
                       .sound = "hit_pirate",
                       .play = StandsIn(DOZING, "hit", {MANDOLIN}),
                       .room = {Erase(Afar("mandala")), Put("anm_saloon_hat", {.animfunc = "snore_under_it"})},
                       .here = {Erase(DOZING, SLEEPER, HIS_BAG), Reveal("anm_pirate_pirate_static"),
                                Enable("obj_pirate_use_buckle")},
                       .uses_up = false},
              UseRow{.item = "buckle",
                     .needs = {"clk_pirate_hit"},
                     .clip = {BAG, "open_bag"},
                     .room = {Erase(Afar("closed")), Reveal(Afar("open"))},
                     .here = {Offer("spr_pirate_crab")},
                     .refusal = {{"xx_bag1", Plays(BAG, "hh_bag")}}},
              PickRow{.item = "crab", .room = {Erase(Afar("crab"))}},
          }};
}
