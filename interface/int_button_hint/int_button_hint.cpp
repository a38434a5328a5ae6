// The hint button.
#include "interface/int_button_hint/recharge_button.hpp"
#include "shared/interface/buttons.hpp"

namespace {
// Describes the hint button for RechargeButton and passes the free functions on to the added
// widget. Without a widget they do nothing, and ButtonHintGetTime gives 0, just as for a charged
// button.
constexpr RechargeKind HINT{.name = "hint",
                            .x = 915,
                            .before = "Command_Level_ResetZoomHO",
                            .click = "Event_ButtonHint_Click",
                            .charged = "hint_state",
                            .rests = true,
                            .debug_key = 'H'};

struct HintButton : RechargeButton {
  HintButton() : RechargeButton(HINT) {}
};
const WidgetClass<HintButton> hint_button("int_button_hint");
}  // namespace

void ButtonHintShow() {
  if (auto* button = Added<HintButton>()) button->Show();
}
void ButtonHintHide() {
  if (auto* button = Added<HintButton>()) button->Hide();
}
// The share is what is still to wait: 1 starts a whole recharge, 0 ends it at once.
void ButtonHintReload(double share) {
  if (auto* button = Added<HintButton>()) button->Reload(share);
}
void ButtonHintSpend() {
  if (auto* button = Added<HintButton>()) button->Spend();
}
double ButtonHintGetTime() {
  auto* button = Added<HintButton>();
  return button ? button->GetTime() : 0;
}
