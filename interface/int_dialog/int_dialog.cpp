// The message bubble: a short text in a frame of its size. It goes when the player goes on, and no press beside it is
// spent on it. A word in between also goes by itself; a puzzle's rules stay until then.
#include <algorithm>

#include "levels/common/puzzle/puzzle.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.3, LETTERS_A_SECOND = 14, SHORTEST_STAY = 3, NOTE_WIDTH = 240;
const std::string PANEL = "obj_int_dialog_impl", TEXT = "txt_int_dialog", CLOSES = "obj_dialog_transpanent",
                  CLOCK = "tmr_int_dialog";
constexpr FrameRules FRAME{.corner = PAPER_FRAME.corner, .border = {130, 110}, .least = {220, 220}, .most = {600, 500}};

class MessageBubble : public Widget {
 public:
  void Show(const std::string& text, Point at) {
    if (is_read_ && Get(TEXT).text == text) return Hide();  // who presses the rules again has read them
    Set(TEXT, {.text = text});
    bool is_note = !text.starts_with("ifo_");
    FitText(TEXT, 26, {is_note ? NOTE_WIDTH : FRAME.most.w - FRAME.border.w, FRAME.most.h - FRAME.border.h});
    Size size = FitFrame(Name(), TEXT, FRAME);
    Set(Name(), {.pos_x = std::min(at.x, 1024 + SideWidth() - size.w / 2), .pos_y = at.y});
    AddIntToList(Name());
    SetArea(CLOSES, AreaAround(size));
    is_read_ = true;
    if (is_note) StartTimer(CLOCK, std::max(SHORTEST_STAY, String(text).size() / LETTERS_A_SECOND), [this] { Hide(); });
    if (CurrentPuzzle()) HoldLevel(Name());  // one that moves by itself waits until this is read
    ShowPanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END);
  }

  void Hide() override {
    is_read_ = false;
    StopTimer(CLOCK);
    RemoveIntFromList(Name());
    ReleaseLevel(Name());
    HidePanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END);
  }

 private:
  void Init() override {
    Set(CLOSES, {.event_mdown = [this] { Hide(); }});
  }

  static bool AsksForRules(const std::string& pressed) {
    return IsBelow(pressed, "int_button_info") && !IsBelow(pressed, InterfaceWidget_BtnReset.name);
  }

  bool is_read_ = false;
  Subscription player_{"Event_Player_Acts", [this](const Value& act) {
                         if (is_read_ && !AsksForRules(act["object"].Text())) Hide();
                       }};
};
const WidgetClass<MessageBubble> message_bubble("int_dialog");
}  // namespace

void DialogShow(std::string text, Point at) {
  if (auto* bubble = Added<MessageBubble>()) bubble->Show(text, at);
}
void DialogHide() {
  if (auto* bubble = Added<MessageBubble>()) bubble->Hide();
}
