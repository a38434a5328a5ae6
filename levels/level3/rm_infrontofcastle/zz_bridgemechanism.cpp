// The bridge's winch lacks two gears and its lever.
#include "levels/level3/rm_infrontofcastle/infrontofcastle_zones.hpp"
#include "shared/interface/overlays.hpp"

namespace {
std::string Afar(const std::string& part) { return "spr_infrontofcastle_bridgemechanism_" + part; }
}  // namespace

Zone infrontofcastle::BridgeMechanism() {
  const std::string GEARS = "anm_bridgemechanism_use_gear", LEVER = "anm_bridgemechanism_use_lever",
                    WINCH = "anm_bridgemechanism_clk_lever";
  const Refusal JAMMED{"xx_metal_smal", Plays(WINCH, "lever_hh")};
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
                                .here = {Erase(LEVER), Opaque("spr_bridgemechanism_lever")},
                                .refusal = JAMMED}},
                    .here = {Enable("obj_bridgemechanism_clk_lever")}},
          ClickRow{.name = "lever",
                   .event = "clk_lever",
                   .sound = "clk_lever",
                   .clip = {WINCH, "open"},
                   .room = {OpenWay("grm_infrontofcastle_castleonfire"), Reveal(Afar("op")), Erase("front_bridge")},
                   .then = [] { KeyTaskDone("get_castle_grounds"); }},
      }};
}
