// The steering wheel. Made whole it is the way into the wheelhouse; when that is searched, it swings aside.
#include "levels/level1/rm_lighthouse/lighthouse_zones.hpp"
#include "shared/events.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
const std::string WHEEL = "spr_steerwheel_handwheel", OPENING = "anm_steerwheel_open",
                  GATE = "gzz_lighthouse_steerwheel";
std::string Afar(const std::string& part) { return "spr_lighthouse_steerwheel_" + part; }

Refusal Rattle(std::string text = "") {
  return {.sound = "xx_wood_stone", .play = Shakes(WHEEL, {0.4, -0.1}, 1.003), .text = text};
}

UseRow Sign(std::string item, std::string picture, std::string from_afar) {
  return {.item = item,
          .sound = "use_anchorsymbol_lighthouse",
          .fits = {picture, {-50, 0}, 0.6},
          .room = {Reveal(Afar(from_afar))},
          .refusal = Rattle()};
}

Act SlidePensIn() {
  Animate("spr_steerwheel_pen1", Key::alp, {{0, 0}, {0.3, 1}});
  Animate("spr_steerwheel_pen1", Key::pos_x, {{0, 50}, {0.6, 0}}, {.relative = true});
  Animate("spr_steerwheel_pen2", Key::alp, {{0, 0}, {0.3, 0}, {0.6, 1}});
  Animate("spr_steerwheel_pen2", Key::pos_x, {{0, 50}, {0.6, 50}, {0.9, 0}}, {.relative = true});
  co_await Wait(0.9);
}

// A start in the middle of the story has no record of the swing, but what lay behind the wheel tells of it.
bool IsAside() { return EventRecord("win_wheelhouse")["open"].Bool() || IsEventDone("get_magictalisman"); }
State IfAside(States then) {
  return [then] {
    if (IsAside()) Apply(then);
  };
}

Act SwingAside() {
  if (!IsEventDone("win_wheelhouse") || IsAside()) co_return;
  Locked input;
  PlayAudio("sfx", "slide_wood_stone");
  co_await Clip(OPENING, "DoAnim");
  EventRecord("win_wheelhouse")["open"] = true;
  CallEventHandler("win_wheelhouse");
}
}  // namespace

Zone lighthouse::SteerWheel() {
  return {.name = "steerwheel",
          .frame = UNDER_FRAME,
          .opens_after = "ho_wheelhouse",
          .rows = {
              PickRow{.item = "captaintoken", .room = {Erase(Afar("amulet"))}},
              PiecesRow{.pieces = {Sign("anchorsymbol", "spr_steerwheel_anchor", "anchor"),
                                   Sign("star", "spr_steerwheel_star", "symbol"),
                                   {.item = "pen1",
                                    .needs = {"get_pen1", "get_pen2"},
                                    .play = SlidePensIn,
                                    .room = {Reveal(Afar("pen1"), Afar("pen2"))},
                                    .here = {Opaque("spr_steerwheel_pen1", "spr_steerwheel_pen2")},
                                    .refusal = Rattle("bbt_steerwheel_use_pen")}},
                        .sound = "lights2",
                        .play = Plays("anm_steerwheel_flash", "DoAnim"),
                        .room = {Opaque(Afar("handwheel_symbol")), Enable("gho_lighthouse_wheelhouse"), Disable(GATE)},
                        .then = StepBack},
              EventRow{.event = "win_wheelhouse",
                       .room = {Enable(GATE),
                                IfAside({Put("obj_lighthouse_steerwheel_handwheel", {.pos_x = 410, .pos_y = 210}),
                                         Put(Afar("chain1"), {.pos_x = 380, .pos_y = 148}),
                                         Put(Afar("chain2"), {.pos_x = 422, .pos_y = 195}),
                                         Erase(Afar("handwheel_symbol"))})},
                       .here = {Enable("spr_steerwheel_magictalisman", "spr_steerwheel_keepersamulet"), Opaque(OPENING),
                                Erase(WHEEL, "bbt_steerwheel_rim"), IfAside({Erase(OPENING)})}},
              Hooks{.Open = [] { SwingAside(); }},
              PickRow{.item = "magictalisman", .room = {Erase(Afar("crystal"))}},
              PickRow{.item = "keepersamulet", .room = {Erase(Afar("watchmanamulet"))}},
          }};
}
