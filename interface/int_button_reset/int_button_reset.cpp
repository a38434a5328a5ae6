// The start-again button: it rides on the sheet with the puzzle's rules.
#include <utility>

#include "shared/interface/buttons.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
// Puts a caption on the button and switches it on or off. The widget stays attached to its node on
// the rules sheet from Init on, and only the part named in BUTTON is switched. The caption is set
// first, so the button does not come up with an old one.
constexpr std::string_view BUTTON = "obj_int_button_reset_impl";

class ResetButton : public Widget {
  void Init() override {
    edge = {-1, 64};
    Attach(Name(), "obj_int_button_info_reset");
  }
};
const WidgetClass<ResetButton> reset_button("int_button_reset");
}  // namespace

void ButtonResetShow(std::string caption) {
  if (!Added<ResetButton>()) return;
  Set("txt_int_button_reset", {.text = std::move(caption)});
  SwitchOn(BUTTON);
}
void ButtonResetHide() {
  if (Added<ResetButton>()) SwitchOff(BUTTON);
}
