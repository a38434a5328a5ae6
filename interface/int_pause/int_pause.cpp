// The sign over the screen while the game rests, and the reasons for which a level stands still.
#include <set>

#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
const std::string COVER = "obj_int_pause_pause", SIGN = "spr_int_pause_pause_text";
PerLevel<std::set<std::string, std::less<>>> reasons;

class PauseSign : public Widget {
 public:
  void Show() {
    if (IsEditorBuild()) return;
    SwitchOn(COVER);
    StopAnimation(COVER, Key::alp);
    Set(COVER, {.alp = 1});
    if (IsPhoneOrTablet()) Freeze(true);
  }

  void Hide() override {
    if (IsEditorBuild()) return;
    Animate(SIGN, Key::scale_xy, {{0, 1}, {0.2, 1.2, EASE_BOTH}, {0.4, 1, EASE_BOTH}});
    Animate(COVER, Key::alp, {{0, 1}, {0.2, 1}, {0.5, 0, EASE_BOTH}}, [] { SwitchOff(COVER); });
    if (IsPhoneOrTablet()) Freeze(false);
  }

 private:
  // On a desktop the engine holds everything by itself. A phone's overlay takes no press, so that it can't get stuck.
  static void Freeze(bool on) {
    if (on) Set(COVER, {.input = false});
    on ? HoldLevel("background") : ReleaseLevel("background");
    for (auto overlay : {InterfaceWidget_DialogVideo, InterfaceWidget_DialogCharacter})
      if (Exists(overlay.name) && Get(overlay.name).visible) Set(overlay.name, {.active = !on});
  }

  Subscription Obey(std::string_view message, bool show) {
    return {message, [this, show](const Value&) { show ? Show() : Hide(); }};
  }
  Subscription pause_ = Obey("Command_Pause_Show", true), go_on_ = Obey("Command_Pause_Hide", false);
  Subscription away_ = Obey("Event_Application_Paused", true), back_ = Obey("Event_Application_Resumed", false);
  Subscription back_too_ = Obey("Event_Application_Unpaused", false);
};
const WidgetClass<PauseSign> pause_sign("int_pause");
}  // namespace

void HoldLevel(std::string_view reason) {
  reasons->emplace(reason);
  PauseLevel();
}
void ReleaseLevel(std::string_view reason) {
  auto held = reasons->find(reason);
  if (held != reasons->end()) reasons->erase(held);
  if (reasons->empty()) ResumeLevel();
}
