// The sheet with the rules of the puzzle on screen. It comes up in place of the inventory bar.
#include "levels/common/puzzle/puzzle.hpp"
#include "platform/scene/handler.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
// Slides the sheet with the current puzzle's rules in and out, and trades places with the
// inventory bar as it does so. Showing the sheet hides the bar under the tag "rules"; hiding it
// shows the bar under the same tag and closes the message bubble too. The text is read from the
// puzzle at each show, and InfoUpdateText reads it again for a sheet that is already there.
constexpr std::string_view SHEET = "obj_int_button_info", GROUP = "obj_int_button_info_impl";
constexpr double HIDE_POS_Y = 64, SHOW_POS_Y = -37, SHOW_ANIM_TIME = 0.4;
constexpr Size ROOM_FOR_RULES{548, 72};

struct RulesSheet : Widget {
  void Show() {
    UpdateText();
    Set(GROUP, {.visible = true, .active = true});
    // Input comes on only when the slide from 64 to -37 is over.
    Animate(SHEET, Key::pos_y, {{0, HIDE_POS_Y}, {SHOW_ANIM_TIME, SHOW_POS_Y, EASE_SLOW_END}},
            [] { Set(GROUP, {.input = true}); });
  }
  void Hide() override {
    Set(GROUP, {.input = false});
    // The group goes off in the end callback, or the sheet would vanish before it had slid out.
    Animate(SHEET, Key::pos_y, {{SHOW_ANIM_TIME, HIDE_POS_Y, EASE_SLOW_START}}, [] { SwitchOff(GROUP); });
  }
  void UpdateText() {
    // With no puzzle the old text stays and is only fitted again.
    if (CurrentPuzzle()) Set("txt_int_button_info_text", {.text = CurrentPuzzle()->RulesText()});
    FitText("txt_int_button_info_text", 21, ROOM_FOR_RULES);
  }
};
const WidgetClass<RulesSheet> rules_sheet("int_button_info");
const Operation press(
    "int_button_info.MouseDown", +[] { Send("Event_ButtonInfo_Click"); });
}  // namespace

void ButtonInfoShow() {
  if (auto* sheet = Added<RulesSheet>()) sheet->Show();
  WidgetSetVisible(InterfaceWidget_Inventory, false, "rules");
}

void ButtonInfoHide() {
  if (auto* sheet = Added<RulesSheet>()) sheet->Hide();
  WidgetSetVisible(InterfaceWidget_Inventory, true, "rules");
  DialogHide();
}

void InfoUpdateText() {
  if (auto* sheet = Added<RulesSheet>()) sheet->UpdateText();
}
