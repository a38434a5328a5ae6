// The narration bar: a thought of the player's comes down from the top of the screen and stays until it is pressed or
// another one takes its place.
#include "levels/common/help/texts.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr double SLIDE_TIME = 0.3, SHOW_POS = 115, HIDE_POS = 0;
constexpr Size ROOM_FOR_TEXT{870, 58};

// A line is marked where it is written: bbt_x_face = grave.
std::string PortraitFor(const std::string& text) {
  return "assets/interface/int_blackbartext/portrait/" +
         std::string(String(text + "_face") == "grave" ? "grave" : "calm");
}

class NarrationBar : public Widget {
 public:
  void Show(const std::string& text) {
    if (!shown_) return Enter(text);
    Slide(HIDE_POS, [this, text] { Enter(text); });
  }

  void Hide() override {
    if (!shown_) return;
    shown_ = false;
    Slide(HIDE_POS, {});
  }

 private:
  void Init() override {
    Set("obj_int_blackbartext_transpanent", {.event_mdown = [this] { Hide(); }});
  }

  void Enter(const std::string& text) {
    shown_ = true;
    Set("txt_int_blackbartext", {.text = text});
    FitText("txt_int_blackbartext", 24, ROOM_FOR_TEXT);
    Set("spr_int_blackbartext_portrait", {.visible = !IsSpoken(text), .res = PortraitFor(text)});
    Slide(SHOW_POS, [this] { Set(Name(), {.input = true}); });
  }

  // From where it stands, so that it can turn back on its way. Only at rest it takes presses.
  void Slide(double to, Callback end) {
    Set(Name(), {.input = false});
    Animate("obj_int_blackbartext", Key::pos_y, {{SLIDE_TIME, to, EASE_BOTH}}, std::move(end));
  }

  bool shown_ = false;
};
const WidgetClass<NarrationBar> narration_bar("int_blackbartext");
}  // namespace

void BBTShow(std::string text) {
  if (auto* bar = Added<NarrationBar>()) bar->Show(text);
}
void BBTHide() {
  if (auto* bar = Added<NarrationBar>()) bar->Hide();
}
