// The toast that counts the changing things that were caught.
#include "shared/interface/overlays.hpp"
#include "shared/interface/toast.hpp"

namespace {
class MorphToast : public CounterToast {};
const WidgetClass<MorphToast> morph_toast("int_button_morph");
}  // namespace

void ShowMorph(int count) {
  if (auto* toast = Added<MorphToast>()) toast->Show(count);
}
