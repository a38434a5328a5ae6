// The toast of a keepsake. A press leads to the shelf where all of them stand.
#include "interface/common/toast.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"

namespace {
class KeepsakeToast : public Toast {
 public:
  KeepsakeToast() : Toast({-317, 110, -1}) {}

  void Show(const std::string& name) {
    Set("spr_int_button_collectibles_icon",
        {.res = "assets/interface/int_button_collectibles/keepsakes/keepsake_" + name});
    Set("txt_int_button_collectibles_button_name", {.text = "str_collectibles_name_" + name});
    FitText("txt_int_button_collectibles_button_name", 24, {180, 90});
    TutorialHide();  // the page that spoke of it, and not one that comes up later
    SlideIn();
  }

 private:
  void Init() override {
    Toast::Init();
    StayWhileHovered("obj_int_button_collectibles_button", "spr_int_button_collectibles_button_focus");
    Set("obj_int_button_collectibles_button", {.event_mdown = [this] { Visit("rm_collectibles", 0.3); }});
  }
  void Arrived() override { RestartEmitter("pfx_int_button_collectibles_anim"); }
};
const WidgetClass<KeepsakeToast> keepsake_toast("int_button_collectibles");
}  // namespace

void ShowCollectible(std::string_view name) {
  if (auto* toast = Added<KeepsakeToast>()) toast->Show(std::string(name));
}
