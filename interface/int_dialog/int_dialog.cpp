// The message bubble: a short text in a frame of its size. A puzzle's rules stay until a press. A word in between goes
// by itself, or when the player goes on: no press is spent on it.
#include <algorithm>

#include "levels/common/puzzle/puzzle.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.3, LETTERS_A_SECOND = 14, SHORTEST_STAY = 3, NOTE_WIDTH = 240;
constexpr Rect ANYWHERE{-1400, -800, 2800, 1600};
const std::string PANEL = "obj_int_dialog_impl", TEXT = "txt_int_dialog", CLOSES = "obj_dialog_transpanent",
                  CLOCK = "tmr_int_dialog";
constexpr FrameRules FRAME{.corner = PAPER_FRAME.corner, .border = {130, 110}, .least = {220, 220}, .most = {600, 500}};

class MessageBubble : public Widget {
 public:
  void Show(const std::string& text, Point at) {
    Set(TEXT, {.text = text});
    goes_by_itself_ = !text.starts_with("ifo_");
    FitText(TEXT, 26, {goes_by_itself_ ? NOTE_WIDTH : FRAME.most.w - FRAME.border.w, FRAME.most.h - FRAME.border.h});
    Size size = FitFrame(Name(), TEXT, FRAME);
    Set(Name(), {.pos_x = std::min(at.x, 1024 + SideWidth() - size.w / 2), .pos_y = at.y});
    AddIntToList(Name());
    Rect area = goes_by_itself_ ? Rect{-size.w / 2, -size.h / 2, size.w, size.h} : ANYWHERE;
    Set(CLOSES, {.inputrect_x = area.x, .inputrect_y = area.y, .inputrect_w = area.w, .inputrect_h = area.h});
    if (goes_by_itself_)
      StartTimer(CLOCK, std::max(SHORTEST_STAY, String(text).size() / LETTERS_A_SECOND), [this] { Hide(); });
    if (CurrentPuzzle()) HoldLevel(Name());  // one that moves by itself waits until this is read
    ShowPanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END);
  }

  void Hide() override {
    goes_by_itself_ = false;
    StopTimer(CLOCK);
    RemoveIntFromList(Name());
    ReleaseLevel(Name());
    HidePanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END);
  }

 private:
  void Init() override {
    Set(CLOSES, {.event_mdown = [this] { Hide(); }});
  }

  bool goes_by_itself_ = false;
  Subscription player_{"Event_Player_Acts", [this](const Value&) {
                         if (goes_by_itself_) Hide();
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
