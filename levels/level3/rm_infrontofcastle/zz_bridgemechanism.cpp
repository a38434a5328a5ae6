// The bridge's winch lacks two gears and its lever.
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Builds the table of the bridge's winch and plays the fall of the bridge. Both gears and the
// lever have to be fitted before the working lever is enabled; a click on it runs BridgeFalls and
// opens the way to the castle. BridgeFalls leaves the close-up, lets the bridge fall in the room
// with ShakeGround beside it, and returns to the winch if the fang has not been taken.
const std::string ROOM = "rm_infrontofcastle", RAISED = "front_bridge", FALLING = "anm_infrontofcastle_bridge";
constexpr double IN_THE_AIR = 1.33;
std::string Afar(const std::string& part) { return "spr_infrontofcastle_bridgemechanism_" + part; }

// The picture is a little larger meanwhile, so that no edge shows.
Act ShakeGround() {
  // BridgeFalls starts this just before the fall, so the time counts from there: the shaking
  // begins at 1.33 seconds and ends at 1.83.
  co_await Wait(IN_THE_AIR);
  // The scale and the position below both come back to rest at 0.5 seconds, so the room is left as
  // it was. The larger size holds until 0.42, while the picture is being moved about.
  Animate(ROOM, Key::scale_xy, {{0, 1}, {0.03, 1.02}, {0.42, 1.02}, {0.5, 1}});
  Animate(ROOM, Key::pos_xy,
          {{0, 0}, {0.03, {-9, -14}}, {0.12, {-9, -1}}, {0.22, {-9, -12}}, {0.32, {-9, -5}}, {0.5, 0}});
}

// That is too large for a close-up. It comes back while something lies in it.
Act BridgeFalls() {
  // Held to the end of the coroutine, so nothing can be pressed between the closing of the
  // close-up and the return to it.
  Locked input;
  CloseSubRoomAll();
  co_await Wait(0.5);
  PlayAudio("sfx", "bridge_falls");
  // Not awaited, so that it runs beside the fall. Awaited, the ground would shake before the
  // bridge had begun to move.
  ShakeGround();
  Show fall = StandsIn(FALLING, "falls", {RAISED});
  co_await fall();
  if (!IsEventDone("get_fang")) EnterZone("zz_bridgemechanism", PositionOnField("gzz_infrontofcastle_bridgemechanism"));
}
}  // namespace

Zone infrontofcastle::BridgeMechanism() {
  const std::string GEARS = "anm_bridgemechanism_use_gear", LEVER = "anm_bridgemechanism_use_lever",
                    WINCH = "anm_bridgemechanism_clk_lever";
  // Shared by gears and lever. It plays on WINCH, not on the pieces' own animations, which are
  // erased once the pieces are in.
  const Refusal JAMMED{"xx_metal_smal", Plays(WINCH, "lever_hh")};
  // The single "gear2" piece stands for both gears, so it needs both pick-ups and makes two gear
  // pictures opaque. Fitting the lever enables only "obj_bridgemechanism_lever", which slips with
  // a remark; "obj_bridgemechanism_clk_lever", the one that works, is enabled by the PiecesRow as
  // a whole. The click then erases both the raised and the falling bridge from the room.
  return {
      .name = "bridgemechanism",
      .frame = UNDER_FRAME,
      .rows = {
          PickRow{.item = "fang", .room = {Erase(Afar("inv_fang"))}},
          PiecesRow{.pieces = {{.item = "gear2",
                                .needs = {"get_gear1", "get_gear2"},
                                .play = Plays(GEARS, "gear2"),
                                .room = {Reveal(Afar("giar2"))},
                                .here = {Erase(GEARS), Opaque("spr_bridgemechanism_gear", "spr_bridgemechanism_gear2")},
                                .refusal = JAMMED},
                               {.item = "lever",
                                .play = Plays(LEVER, "lever"),
                                .room = {Reveal(Afar("pen"))},
                                .here = {Erase(LEVER), Opaque("spr_bridgemechanism_lever"),
                                         Enable("obj_bridgemechanism_lever")},
                                .refusal = JAMMED}},
                    .here = {Enable("obj_bridgemechanism_clk_lever")}},
          RemarkRow{
              "obj_bridgemechanism_lever",
              {.sound = "xx_metal_smal", .play = Plays(WINCH, "lever_slips"), .text = "bbt_bridgemechanism_lever"}},
          ClickRow{.name = "lever",
                   .event = "clk_lever",
                   .sound = "clk_lever",
                   .clip = {WINCH, "open"},
                   .watch = BridgeFalls,
                   .room = {OpenWay("grm_infrontofcastle_castleonfire"), Reveal(Afar("op")), Erase(RAISED, FALLING)},
                   .here = {Erase("obj_bridgemechanism_bridge", "bbt_bridgemechanism_hoist")},
                   .then = [] { KeyTaskDone("get_castle_grounds"); }},
      }};
}
