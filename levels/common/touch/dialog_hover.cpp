// How the buttons, check boxes, sliders and rows of system dialogs light up under the pointer. Scene files bind these.
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"

namespace {
// `label` is a second glow, which the scene file may have.
void Light(const std::string& glow, bool on, const std::string& label = "") {
  ShowCursor(on ? CURSOR_HAND : CURSOR_DEFAULT);
  FadeGlow(glow, on);
  if (Exists(label)) FadeTo(label, on);
}

template <bool on>
void LightButton(std::string button) {
  ShowCursor(on ? CURSOR_HAND : CURSOR_DEFAULT);
  std::string glow = "spr_" + button + "_focus";
  if (!Exists(glow)) return;
  Set(glow, {.visible = true, .active = true});
  FadeGlow(glow, on, MOUSE_OVER_ANIM_TIME, EASE_EVEN, [glow] { Set(glow, {.visible = on, .active = on}); });
}

template <bool on>
void LightCheck(std::string box) {
  Light("spr_dialog_" + box + "_check_focus", on, "spr_dialog_" + box + "_focus");
}

template <bool on>
void LightSlider(std::string dialog, std::string slider) {
  std::string name = "spr_dialog_" + dialog + "_" + slider;
  Light(name + "_scroll_slider_focus", on, name + "_header_focus");
}

const Operation operations[] = {
    {"DialogButtonMouseEnter", LightButton<true>},
    {"DialogButtonMouseLeave", LightButton<false>},
    {"DialogCheckMouseEnter", LightCheck<true>},
    {"DialogCheckMouseLeave", LightCheck<false>},
    {"DialogScrollMouseEnter", LightSlider<true>},
    {"DialogScrollMouseLeave", LightSlider<false>},
    {"DialogProfileMouseEnter",
     +[](int row) {
       Set("spr_dialog_profile_names_focus", {.pos_y = Get("obj_dialog_profile_names_" + std::to_string(row)).pos_y});
       Light("spr_dialog_profile_names_focus", true);
     }},
    {"DialogProfileMouseLeave", +[](int) { Light("spr_dialog_profile_names_focus", false); }},
};
}  // namespace
