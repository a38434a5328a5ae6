// The toast that counts the coins. A press leads to the room where all of them lie.
#include "interface/common/toast.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"

namespace {
class CoinToast : public CounterToast {
  void Init() override {
    CounterToast::Init();
    Hover("obj_int_button_collectibles2_button");
    Set("obj_int_button_collectibles2_button", {.event_mdown = [this] { Visit("rm_collectibles2", 0.5); }});
    Set("obj_int_button_collectibles2_other", {.event_mdown = [this] { Hide(); }});
  }
};
const WidgetClass<CoinToast> coin_toast("int_button_collectibles2");
}  // namespace

void ShowCoin(int count) {
  TutorialHide();  // the page that spoke of it
  if (auto* toast = Added<CoinToast>()) toast->Show(count);
}
