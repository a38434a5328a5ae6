// The narration bar: a thought of the player's comes down from the top of the screen. It goes when the player goes on,
// at the latest when it could be read twice; what the game does by itself waits until it was read once.
#include <algorithm>
#include <utility>

#include "levels/common/help/texts.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr double SLIDE_TIME = 0.3, SHOW_POS = 115, HIDE_POS = 0;
constexpr double LETTERS_A_SECOND = 14, SHORTEST_STAY = 8, GLANCE = 0.1;
constexpr Size ROOM_FOR_TEXT{870, 58};
const std::string BAR = "obj_int_blackbartext", TEXT = "txt_int_blackbartext", CLOCK = "tmr_int_blackbartext";
const std::string ME = "spr_int_blackbartext_portrait", SPEAKER = "spr_int_blackbartext_speaker";

// The face is written beside the line: bbt_x_face = grave. Without that it is mine, as ever.
std::string PortraitFor(const std::string& text) {
  std::string face = text + "_face";
  return "assets/interface/int_blackbartext/portrait/" + (IsWritten(face) ? String(face) : "calm");
}

// Something that must go before the player is back in the scene. A clip plays in it, and a close-up belongs to it.
bool SceneIsCovered() {
  std::string over = GetIntShown();
  bool plays_in_room = over == InterfaceWidget_DialogVideo.name && GetDialogVideoActive() == "";
  if (!over.empty() && !plays_in_room && over != InterfaceWidget_Deploy_Inv.name) return true;
  return TakesInput("int_tutorial_impl");
}

class NarrationBar : public Widget {
 public:
  void Show(const std::string& text) {
    if (!shown_ && Get(BAR).pos_y < SHOW_POS) return Enter(text);
    next_ = text;
    if (was_read_) MakeWay();
  }

  void Hide() override {
    next_.clear();
    if (shown_) MakeWay();
  }

  bool IsUnread() const { return shown_ && !(was_read_ && next_.empty()); }

 private:
  void Init() override {
    Set("obj_int_blackbartext_transpanent", {.event_mdown = [this] { MakeWay(); }});
  }

  void Enter(const std::string& text) {
    shown_ = true;
    was_read_ = false;
    stood_ = 0;
    Set(TEXT, {.text = text});
    FitText(TEXT, 24, ROOM_FOR_TEXT);
    Set(IsSpoken(text) ? SPEAKER : ME, {.visible = true, .res = PortraitFor(text)});
    Set(IsSpoken(text) ? ME : SPEAKER, {.visible = false});
    Slide(SHOW_POS, [this] {
      Set(Name(), {.input = true});
      Stand();
    });
  }

  // A new text comes in when this one is out.
  void MakeWay() {
    was_read_ = true;
    shown_ = !next_.empty();
    StopTimer(CLOCK);
    Slide(HIDE_POS, [this] {
      if (shown_) Enter(std::exchange(next_, ""));
    });
  }

  Act Stand() {
    double reading = static_cast<double>(String(Get(TEXT).text).size()) / LETTERS_A_SECOND;
    while (stood_ < std::max(SHORTEST_STAY, 2 * reading) && !(was_read_ && !next_.empty())) {
      co_await Until([](Callback end) { StartTimer(CLOCK, GLANCE, std::move(end)); });
      if (!SceneIsCovered()) stood_ += GLANCE;
      was_read_ = was_read_ || stood_ >= reading;
    }
    MakeWay();
  }

  // Who does something in the scene goes on. But a line that is heard stays as long as its voice.
  void Follow(const Value& act) {
    bool is_heard = IsSpoken(Get(TEXT).text) && stood_ < SHORTEST_STAY;
    if (shown_ && act["answers"].Bool() && !is_heard && !SceneIsCovered()) MakeWay();
  }

  // From where it stands, so that it can turn back on its way. Only at rest it takes presses.
  void Slide(double to, Callback end) {
    Set(Name(), {.input = false});
    Animate(BAR, Key::pos_y, {{SLIDE_TIME, to, EASE_BOTH}}, std::move(end));
  }

  bool shown_ = false, was_read_ = false;
  double stood_ = 0;  // seconds in which it could be read
  std::string next_;  // waits for it
  Subscription player_{"Event_Player_Acts", [this](const Value& act) { Follow(act); }};
};
const WidgetClass<NarrationBar> narration_bar("int_blackbartext");
}  // namespace

void BBTShow(std::string text) {
  if (auto* bar = Added<NarrationBar>()) bar->Show(text);
}
void BBTHide() {
  if (auto* bar = Added<NarrationBar>()) bar->Hide();
}
bool BBTIsUnread() {
  auto* bar = Added<NarrationBar>();
  return bar && bar->IsUnread();
}
