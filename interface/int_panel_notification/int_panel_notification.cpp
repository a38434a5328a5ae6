// Notices that slide in from the left edge one after the other; each stays four seconds or until it is pressed.
#include <deque>

#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
// Shows queued notices one at a time. Show appends; SlideIn brings the front of the queue in, and
// when its time is up or its button is pressed Hide slides it out, takes it off the queue and
// calls SlideIn for the next. The front entry thus marks the panel as busy, from the start of its
// way in to the end of its way out.
constexpr double DELAY_TIME = 4, SHOW_TIME = 0.6, SHOW_POSITION = 128, HIDE_POSITION = -128;
const std::string PANEL = "int_panel_notification_impl_root", STORAGE = "int_panel_notification_storage",
                  TIMER = "tmr_int_panel_notification";

class Notices : public Widget {
 public:
  void Show(const std::string& type, const std::string& text) {
    if (!Exists("txt_int_panel_notification_" + type)) return Log("no notice " + type);
    queue_.push_back({type, text});
    // One entry means that nothing was on its way; with more, the end of Hide goes on to the next.
    if (queue_.size() == 1) SlideIn();
  }

  void Hide() override {
    // False during both slides, so a Hide that comes then is ignored and cannot take off two
    // notices.
    if (!shown_) return;
    shown_ = false;
    StopTimer(TIMER);
    Set(Name(), {.input = false});
    Animate(PANEL, Key::pos_x, {{0, SHOW_POSITION}, {SHOW_TIME, HIDE_POSITION, EASE_SLOW_START}}, [this] {
      SwitchOff(Name());
      // The object goes back to storage by the type of the front entry, so this must come before
      // the pop.
      Attach("obj_int_panel_notification_" + queue_.front().type, STORAGE);
      queue_.pop_front();
      if (!queue_.empty()) SlideIn();
    });
  }

 private:
  void Init() override {
    edge = {-1, 0};
    for (std::string type : {"achievement", "coin"}) {
      Hover("btn_int_panel_notification_" + type + "_goto", "spr_int_panel_notification_" + type + "_goto_focus");
      Set("btn_int_panel_notification_" + type + "_goto", {.event_mdown = [this, type] {
            Hide();
            Send("Event_PanelNotification_Click", {{"notification_type", type}});
          }});
    }
  }

  void SlideIn() {
    auto& [type, text] = queue_.front();
    Attach("obj_int_panel_notification_" + type, PANEL);
    Set("txt_int_panel_notification_" + type, {.text = text});
    FitText("txt_int_panel_notification_" + type, 22, {170, 80});
    Set(Name(), {.visible = true, .active = true, .input = false});
    Animate(PANEL, Key::pos_x, {{0, HIDE_POSITION}, {SHOW_TIME, SHOW_POSITION, EASE_SLOW_END}}, [this] {
      shown_ = true;
      Set(Name(), {.input = true});
      // The four seconds count from here, when the notice has fully arrived.
      StartTimer(TIMER, DELAY_TIME, [this] { Hide(); });
    });
  }

  struct Notice {
    std::string type, text;
  };
  std::deque<Notice> queue_;  // the first one is on its way or on screen
  bool shown_ = false;
};
const WidgetClass<Notices> notices("int_panel_notification");
}  // namespace

void PanelNotificationShow(std::string type, std::string text) {
  if (auto* panel = Added<Notices>()) panel->Show(type, text);
}
void PanelNotificationHide() {
  if (auto* panel = Added<Notices>()) panel->Hide();
}
