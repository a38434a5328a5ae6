// The tied parcel: only the sharp knife gets through its rope, to the bottle inside.
#include "levels/level3/level3_inv/level3_items.hpp"

namespace {
// TIED is the wrapped parcel: both the right cut and the refusal work on it. CUT takes its place
// while the knife works, so both are erased at the end, leaving package_opened to be seen.
const std::string TIED = "anm_package_hh_knife", BLUNT = "anm_package_hh_knife1", CUT = "anm_package_use_knife";
}  // namespace

// The rows hang together by event names: a use of sharpcircularknife counts as
// use_sharpcircularknife, which the bottle waits for. The blunt knife is answered on the sharp
// one's target, so renaming that item means changing the target and the needs too.
Holder level3::Package() {
  return {.name = "package",
          .rows = {
              UseRow{.item = "sharpcircularknife",
                     .play = StandsIn(CUT, "anm_use_knife_open_package", {TIED}),
                     .here = {Erase(TIED, CUT), Reveal("package_opened")},
                     .refusal = {{.sound = "xx_package",
                                  .play = Plays(TIED, "anm_hh_package"),
                                  .text = "bbt_package_use_sharpcircularknife"}}},
              ReactionRow{.item = "bluntcircularknife",
                          .target = "obj_package_use_sharpcircularknife",
                          .answer = {.sound = "use_sharpcircularknife_package",
                                     .play = Plays(BLUNT, "anm_hh_knife"),
                                     .text = "bbt_package_use_bluntcircularknife",
                                     .text_last = true}},
              YieldRow{.item = "bottle", .needs = {"use_sharpcircularknife"}},
          }};
}
