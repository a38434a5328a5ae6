// Tobin in his iron boots, beside the brazier. Water wakes him, and the prisoner's mark lets him out.
#include "levels/common/help/texts.hpp"
#include "levels/level2/rm_castleyard/castleyard_zones.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Declares Tobin's close-up as rows, in which each thing used on him changes his loop here and
// afar in the yard alike. The bowl of water plays Wake, which brings the second piece of the
// door's works. The prisoner's mark frees him and lets the yard's scene of thanks begin, and
// see_liberated then changes the close-up once more. The brazier works apart from this and turns
// oiledtorch into brighttorch.
const std::string TOBIN = "anm_boots_man", TOBIN_AFAR = "anm_castleyard_man", TORCH = "anm_boots_use_torch";

// The piece is shown only when the clip has ended, and taken from there. Voice and subtitle start
// together, and the talking clip plays over them.
Act Wake() {
  co_await Clip(TOBIN, "water_use");
  Set("spr_boots_doormechanismpiece2", {.visible = true});  // in his hand, as the clip leaves it
  Take("doormechanismpiece2");
  PlayAudio("voc", "castleyard_use_bowlwithwater_voc");
  ShowBbt("sub_castleyard_use_bowlwithwater_voc");
  co_await Clip(TOBIN, "talk");
}
}  // namespace

Zone castleyard::Boots() {
  // The torch comes back by way of the scene: its clip is erased, spr_boots_brighttorch is offered
  // in its stead, and the next row picks that up.
  return {.name = "boots",
          .frame = NOT_FRAME,
          .button = {{200, -250}},
          .rows = {
              Coin{9, "spr_castleyard_collect"},
              Ambience{"sizzle_env"},
              PickRow{.item = "vassalbadge", .room = {Erase("spr_castleyard_amulet")}},
              UseRow{.item = "oiledtorch",
                     .becomes = "brighttorch",
                     .play = Plays(TORCH, "torch_use"),
                     .here = {Offer("spr_boots_brighttorch"), Erase(TORCH)}},
              PickRow{"brighttorch"},
              UseRow{.item = "bowlwithwater",
                     .look_alikes = {"gammon"},
                     .play = Wake,
                     .room = {Loop(TOBIN_AFAR, "idle2")},
                     .here = {Loop(TOBIN, "idle2")},
                     .then = [] { PlayMusEnv("danger1_mus"); }},
              PickRow{"doormechanismpiece2"},
              UseRow{.item = "prisonersmark",
                     .look_alikes = {"chisel", "stylet"},
                     .play = Plays(TOBIN, "prisoneramulet_use"),
                     .room = {Loop(TOBIN_AFAR, "man_free")},
                     .here = {Loop(TOBIN, "man_free"), Erase("bbt_boots_tobin")}},
              EventRow{.event = "see_liberated", .here = {Loop(TOBIN, "left"), Erase("bbt_boots_tobin_after")}},
          }};
}
