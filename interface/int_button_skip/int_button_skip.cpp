// The skip button: it stands in the hint's place while a puzzle is up.
#include "interface/int_button_hint/recharge_button.hpp"
#include "shared/interface/buttons.hpp"

namespace {
// Gives the shared recharge button the values that make it the skip button, and offers it to the
// rest of the game as plain functions. These hold no state: each passes its call on to the widget,
// if there is one.
constexpr RechargeKind SKIP{.name = "skip",
                            .x = 909,
                            .before = "",
                            .click = "Event_ButtonSkip_Click",
                            .charged = "skip_ready",
                            .rests = false,
                            .debug_key = 'S'};

// The base keeps a reference to its kind and no copy, so SKIP has to outlive the button.
struct SkipButton : RechargeButton {
  SkipButton() : RechargeButton(SKIP) {}
};
const WidgetClass<SkipButton> skip_button("int_button_skip");
}  // namespace

void ButtonSkipShow() {
  if (auto* button = Added<SkipButton>()) button->Show();
}
void ButtonSkipHide() {
  if (auto* button = Added<SkipButton>()) button->Hide();
}
void ButtonSkipReload(double share, double multiplier) {
  if (auto* button = Added<SkipButton>()) button->Reload(share, multiplier);
}
void ButtonSkipSpend() {
  if (auto* button = Added<SkipButton>()) button->Spend();
}
// Without a button the share is 0, the same as nothing left to run.
double ButtonSkipGetTime() {
  auto* button = Added<SkipButton>();
  return button ? button->GetTime() : 0;
}
