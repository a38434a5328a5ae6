// The toast that counts the changing things that were caught.
#include "interface/common/toast.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"

namespace {
class MorphToast : public CounterToast {
  void Init() override {
    CounterToast::Init();
    // It leads nowhere, so presses go through to what it covers.
    Set({"obj_int_button_morph_button", "obj_int_button_morph_other"}, {.input = false});
  }
};
const WidgetClass<MorphToast> morph_toast("int_button_morph");
}  // namespace

void ShowMorph(int count) {
  if (auto* toast = Added<MorphToast>()) toast->Show(count);
}
