// The chain: a snap hook in its last link, an iron hook in that, and it can be thrown.
#include "levels/level1/level1_inv/level1_items.hpp"
#include "platform/platform.hpp"
#include "shared/progress.hpp"

namespace {
Act SwingIn(std::string part, double from) {
  Animate("spr_chain_" + part, Key::ang, {{0, from}, {0.3, 0}});
  co_await Fade("obj_chain_" + part, 0, 1, 0.3);
}

State InBar(std::string picture) {
  return Put("spr_inv_chain", {.res = "assets/levels/level1/level1_inv/items_later/" + picture});
}
}  // namespace

Holder level1::Chain() {
  return {.name = "chain",
          .has_more = [] { return IsEventDone("get_hook"); },
          .rows = {
              UseRow{.item = "carabiner",
                     .play = [] { return SwingIn("carabine", 0.3); },
                     .everywhere = {InBar("inv_hookonchain_2")},
                     .here = {Opaque("obj_chain_carabine"), Enable("obj_chain_use_hook")}},
              UseRow{.item = "hook",
                     .event = "use_hook2",
                     .needs = {"use_carabiner"},
                     .play = [] { return SwingIn("hook", -0.3); },
                     .everywhere = {InBar("inv_hookonchain")},
                     // From here on the three are one picture, which leaves as one.
                     .here = {Erase("obj_chain_parts")}},
              YieldRow{.item = "hookonchain", .needs = {"use_carabiner", "use_hook2"}},
          }};
}
