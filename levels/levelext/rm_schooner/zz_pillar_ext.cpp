// The old sailor tied to the mast: his hat, his strongbox, his ropes, and the panel behind him.
#include "levels/levelext/rm_schooner/schooner_zones.hpp"
#include "shared/progress.hpp"

namespace {
const std::string SAILOR = "anm_pillar_all", HAT = "anm_pillar_hat", PANEL = "anm_pillar_cover";

// The castle has a pillar too, so the zone has a longer name than its objects.
std::string Near(const std::string& thing) { return "spr_pillar_" + thing; }
std::string Afar(const std::string& thing) { return "spr_schooner_pillar_" + thing; }
PickRow Thing(std::string item, std::string from_afar, States everywhere = {}) {
  return {.item = item, .object = Near(item), .everywhere = everywhere, .room = {Erase(Afar(from_afar))}};
}
UseRow AtMast(UseRow use) {
  use.target = "obj_pillar_use_" + use.item;
  use.refusal->text = "bbt_pillar_use_" + use.item;
  return use;
}

Act Shudder() {
  if (!IsEventDone("clk_pet2")) PlayClip(HAT, "hat_hh");
  co_await Clip(SAILOR, "hook_hh");
}
}  // namespace

Zone schooner::Mast() {
  return {
      .name = "pillar_ext",
      .frame = UNDER_FRAME,
      .rows = {
          SmallMast(1, Near("smallpillars1"), Afar("smallpillars1")),
          Thing("compass", "compas"),
          ClickRow{.name = "pet",
                   .event = "clk_pet2",
                   .area = "obj_pillar_clk_pet",
                   .sound = "clk_hat",
                   .play = Plays(HAT, "hat_open"),
                   .room = {Erase(Afar("hat")), Reveal("obj_schooner_pillar_under_hat")},
                   .here = {Offer(Near("diagram"), Near("chiefbadgehalf2")), Erase(HAT)}},
          Thing("diagram", "diagram"),
          BadgeHalf(2, Near("chiefbadgehalf2"), Afar("chiefbadgehalf")),
          AtMast({.item = "skullandbones",
                  .look_alikes = {"coin"},
                  .play = Plays(SAILOR, "hook_open"),
                  .room = {Erase("schooner_strongbox")},
                  .here = {Enable(Near("prosthesishook"), "obj_pillar_use_rapier"), FirstFrame(SAILOR, "skeleton_hh")},
                  .then = Takes("prosthesishook"),
                  .refusal = {{"xx_skelet1", Shudder}}}),
          Thing("prosthesishook", "hook"),
          AtMast(
              {.item = "rapier",
               .kept_for = "use_rapier2",
               .look_alikes = {"cutters", "smallaxe"},
               .needs = {"use_skullandbones"},
               .takes = {"chiefbadgehalf2", "diagram", "compass"},
               .play = Plays(SAILOR, "skeleton_open"),
               .room = {Erase(Afar("skeleton")), Reveal(Afar("skeleton2"), "obj_schooner_pillar_under_coat")},
               .here = {Offer(Near("heraldicserpent"), Near("southsymbol")), Enable("obj_pillar_use_davyjonessymbol"),
                        Reveal("anm_pillar_rope"), Erase(SAILOR, "bbt_pillar_sailor")},
               .refusal = {{"xx_rope1", Plays(SAILOR, "skeleton_hh")}}}),
          Thing("southsymbol", "southsymbol", {Plus("compass")}),
          Thing("heraldicserpent", "heraldicdrag"),
          AtMast({.item = "davyjonessymbol",
                  .needs = {"use_rapier"},
                  .play = Plays(PANEL, "DoAnim"),
                  .room = {Erase(Afar("cover"))},
                  .here = {Enable(Near("safepart")), Erase(PANEL)},
                  .refusal = {{"xx_wood_hide", Nudges(PANEL, {0, -2})}}}),
          Thing("safepart", "safepart"),
      }};
}
