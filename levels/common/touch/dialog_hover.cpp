// How the buttons, check boxes, sliders and rows of system dialogs light up under the pointer. Scene files bind these.
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"

namespace {
void Light(const std::string& glow, bool on) {
  ShowCursor(on ? CURSOR_HAND : CURSOR_DEFAULT);
  FadeTo(glow, on);
}

const Operation operations[] = {
    {"DialogButtonMouseEnter", +[](std::string button) { Light("spr_" + button + "_focus", true); }},
    {"DialogButtonMouseLeave", +[](std::string button) { Light("spr_" + button + "_focus", false); }},
    {"DialogCheckMouseEnter", +[](std::string box) { Light("spr_dialog_" + box + "_check_focus", true); }},
    {"DialogCheckMouseLeave", +[](std::string box) { Light("spr_dialog_" + box + "_check_focus", false); }},
    {"DialogScrollMouseEnter",
     +[](std::string dialog, std::string slider) {
       Light("spr_dialog_" + dialog + "_" + slider + "_scroll_slider_focus", true);
     }},
    {"DialogScrollMouseLeave",
     +[](std::string dialog, std::string slider) {
       Light("spr_dialog_" + dialog + "_" + slider + "_scroll_slider_focus", false);
     }},
    {"DialogProfileMouseEnter",
     +[](int row) {
       Set("spr_dialog_profile_names_focus", {.pos_y = Get("obj_dialog_profile_names_" + std::to_string(row)).pos_y});
       Light("spr_dialog_profile_names_focus", true);
     }},
    {"DialogProfileMouseLeave", +[](int) { Light("spr_dialog_profile_names_focus", false); }},
};
}  // namespace
