// The thicket that closed behind the old man, and what hangs in it.
#include "levels/common/help/texts.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/level1/rm_shore/shore_zones.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"

namespace {
void GetThrough() {
  ShowBbt("bbt_thicket_use_scythe_after");
  KeyTaskDone("through_thicket");
}

// They hang from one knot: who takes one takes the other.
Callback ComesWith(std::string other) {
  return [other] {
    if (IsEventDone("get_" + other)) return;
    Take(other);
    ShowBbt("bbt_thicket_both");
  };
}
}  // namespace

Zone shore::Thicket() {
  return {
      .name = "thicket",
      .frame = UNDER_FRAME,
      .rows = {
          Hooks{.Open = Tip("tutorial_page_3")},
          PickRow{.item = "anchorsymbol", .room = {Erase("spr_shore_thicket_anchor")}, .then = ComesWith("fishnet")},
          PickRow{.item = "fishnet", .room = {Erase("spr_shore_thicket_nettle")}, .then = ComesWith("anchorsymbol")},
          UseRow{.item = "scythe",
                 .look_alikes = {"matches", "litlamp", "fuelflask"},
                 .play = Plays("anm_thicket_hh", "scythe"),
                 .room = {OpenWay("grm_shore_foresthut"), Erase("spr_shore_thicket_twiks")},
                 .then = GetThrough,
                 .refusal = {{"xx_branches", Plays("anm_thicket_hh", "hh")}}},
      }};
}
