// The message bubble: a short text in a frame of its size, closed by a press anywhere.
#include "levels/common/puzzle/puzzle.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr double SHOW_ANIM_TIME = 0.3;
const std::string PANEL = "obj_int_dialog_impl", TEXT = "txt_int_dialog";
constexpr FrameRules FRAME{.corner = PAPER_FRAME.corner, .border = {130, 110}, .least = {220, 220}, .most = {600, 500}};

class MessageBubble : public Widget {
 public:
  void Show(const std::string& text, Point at) {
    Set(TEXT, {.text = text});
    FitText(TEXT, 26, {FRAME.most.w - FRAME.border.w, FRAME.most.h - FRAME.border.h});
    FitFrame(Name(), TEXT, FRAME);
    Set(Name(), {.pos_x = at.x, .pos_y = at.y});
    AddIntToList(Name());
    if (CurrentPuzzle()) HoldLevel(Name());  // one that moves by itself waits until this is read
    ShowPanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END);
  }

  void Hide() override {
    RemoveIntFromList(Name());
    ReleaseLevel(Name());
    HidePanel(PANEL, SHOW_ANIM_TIME, EASE_SLOW_END);
  }

 private:
  void Init() override {
    Set("obj_dialog_transpanent", {.event_mdown = [this] { Hide(); }});
  }
};
const WidgetClass<MessageBubble> message_bubble("int_dialog");
}  // namespace

void DialogShow(std::string text, Point at) {
  if (auto* bubble = Added<MessageBubble>()) bubble->Show(text, at);
}
void DialogHide() {
  if (auto* bubble = Added<MessageBubble>()) bubble->Hide();
}
