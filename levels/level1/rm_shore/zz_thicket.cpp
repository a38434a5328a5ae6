// The thicket that closed behind the old man, and what hangs in it.
#include "levels/common/help/tutorial.hpp"
#include "levels/level1/rm_shore/shore_zones.hpp"
#include "shared/interface/overlays.hpp"

Zone shore::Thicket() {
  return {.name = "thicket",
          .frame = UNDER_FRAME,
          .rows = {
              Hooks{.Open = Tip("tutorial_page_3")},
              // They hang from one knot: who takes one takes the other.
              PickRow{.item = "anchorsymbol", .room = {Erase("spr_shore_thicket_anchor")}, .then = Takes("fishnet")},
              PickRow{.item = "fishnet", .room = {Erase("spr_shore_thicket_nettle")}, .then = Takes("anchorsymbol")},
              UseRow{.item = "scythe",
                     .look_alikes = {"matches", "litlamp", "fuelflask"},
                     .play = Plays("anm_thicket_hh", "scythe"),
                     .room = {OpenWay("grm_shore_foresthut"), Erase("spr_shore_thicket_twiks")},
                     .then = [] { KeyTaskDone("through_thicket"); },
                     .refusal = {{"xx_branches", Plays("anm_thicket_hh", "hh")}}},
          }};
}
