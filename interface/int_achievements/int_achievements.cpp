// The toast of an achievement. A press leads to the room where all of them hang.
#include "interface/common/toast.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"

namespace {
// Fills the toast's icon by number and its name by string before SlideIn shows it; Toast moves it
// and calls Arrived, which restarts the emitter. A press on button or icon goes to Visit, which
// hides the toast and may enter the room. Without an added widget, ShowAchievements does nothing.
class AchievementToast : public Toast {
 public:
  AchievementToast() : Toast({360, 61, 1, 853}) {}

  void Show(std::string_view name, int number) {
    Set("spr_int_achievements_icon",
        {.res = "assets/levels/menu/rm_achievements/icons/achiev_" + std::to_string(number)});
    Set("txt_int_achievements_achiev_name", {.text = "str_achievements_name_" + std::string(name)});
    FitText("txt_int_achievements_achiev_name", 22, {190, 60});
    SlideIn();
  }

 private:
  void Init() override {
    Toast::Init();
    other_ = Get("obj_int_achievements_other").pos_x;
    FitText("txt_int_achievements_title", 18, {190, 24});
    for (auto button : {"obj_int_achievements_button", "spr_int_achievements_icon"}) {
      StayWhileHovered(button, "spr_int_achievements_button_focus");
      Set(button, {.event_mdown = [this] { Visit("rm_achievements", 0.7); }});
    }
  }
  void WideScreenUpdate() override {
    Toast::WideScreenUpdate();
    // Takes the widget's own x off again, 853 plus the side width, so Toast's update must come
    // first. other_ is read once in Init, so repeated updates don't add up.
    Set("obj_int_achievements_other", {.pos_x = other_ - Get(Name()).pos_x});
  }
  void Arrived() override { RestartEmitter("pfx_int_achievements_anim"); }

  double other_ = 0;
};
const WidgetClass<AchievementToast> achievement_toast("int_achievements");
}  // namespace

void ShowAchievements(std::string_view name, int number) {
  if (auto* toast = Added<AchievementToast>()) toast->Show(name, number);
}
