// The label that grows out of the pointer and stays on the screen. Names of items and ways stand at the bottom instead.
#include "interface/int_popup/int_popup.hpp"

#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr double DELAY = 0.35, GROW_TIME = 0.2, STAY_TIME = 2;
constexpr double POINTER_WIDTH = 32, GAP_X = 20, GAP_Y = 40;
constexpr Point NAMES_PLACE{512, 645};
const std::string BUBBLE = "obj_int_popup_impl", TEXT = "txt_int_popup", SHOW_TIMER = "tmr_int_popup_show",
                  STAY_TIMER = "tmr_port_show_popup";

// The tag may stand anywhere in the text, not only at its start, so "x_inv_key" counts as a name
// too.
bool IsName(const std::string& text) {
  return text.find("inv_") != std::string::npos || text.find("pop_") != std::string::npos;
}

class Popup : public Widget {
 public:
  // Growing is put off by DELAY, so the handler keeps its own copies of the text and parameters:
  // the references may be gone by then. STAY_TIMER has to stop first, or the time left from an
  // earlier label would close this one early.
  void Show(const std::string& text, const std::vector<std::string>& parameters) {
    StopTimer(STAY_TIMER);  // that was the label before
    StartTimer(SHOW_TIMER, DELAY, [this, text, parameters] { Grow(text, parameters); });
  }

  void Hide() override {
    // This comes before the check of shown_, because a label that is still waiting has shown_
    // false and must be kept from growing too.
    StopTimer(SHOW_TIMER);
    if (!shown_) return;
    shown_ = false;
    // The bubble is made invisible only when the fade ends; done at once, it would cut off the
    // shrinking.
    Animate(BUBBLE, Key::alp, {{0, 1}, {GROW_TIME, 0, EASE_SLOW_END}},
            [] { Set(BUBBLE, {.visible = false, .active = false}); });
    Animate(BUBBLE, Key::scale_xy, {{0, 1}, {GROW_TIME, 0, EASE_SLOW_END}});
  }

 private:
  void Grow(const std::string& text, std::vector<std::string> parameters) {
    shown_ = true;
    // The five reads below need five entries. Missing ones become empty strings, and those past
    // the fifth are dropped.
    parameters.resize(5);
    Set(TEXT, {.text = text,
               .param0 = parameters[0],
               .param1 = parameters[1],
               .param2 = parameters[2],
               .param3 = parameters[3],
               .param4 = parameters[4]});
    // The pointer is read now and not in Show, so the bubble grows from where the pointer is after
    // the delay.
    Point from = PointerPosition();
    if (IsName(text)) {
      from = NAMES_PLACE;
      // A name closes itself; other text stays until somebody calls Hide.
      StartTimer(STAY_TIMER, STAY_TIME, [this] { Hide(); });
    }
    // TEXT must already hold the new text and parameters, since the frame is fitted to it and the
    // place depends on the frame's size.
    Point to = PopupPlace(from, FitFrame("int_popup", TEXT, DARK_FRAME), SideWidth());
    Set(BUBBLE, {.visible = true, .active = true});
    Animate(BUBBLE, Key::alp, {{0, 0}, {GROW_TIME, 1, EASE_SLOW_START}});
    Animate(BUBBLE, Key::pos_xy, {{0, from}, {GROW_TIME, to, EASE_SLOW_START}});
    Animate(BUBBLE, Key::scale_xy, {{0, 0}, {GROW_TIME, 1, EASE_SLOW_START}});
  }

  bool shown_ = false;
};
const WidgetClass<Popup> popup("int_popup");

// A finger can't hover: the press does what the hover did, and then what it did itself.
void InventoryPopupItem(std::string object) {
  // Both handlers are read before either is replaced. A second call for the same object finds no
  // enter handler and returns, so the press is never wrapped twice.
  Handler enter = Get(object).event_menter, press = Get(object).event_mdown;
  if (!enter) return;
  Set(object, {.event_menter = Handler(), .event_mleave = Handler()});
  Set(object, {.event_mdown = [enter, press](const PointerEvent& event) { enter(event), press(event); }});
}

// Any text, and it goes by itself.
void ShowPopUpHO(std::string text) {
  PopupShow(std::move(text));
  // PopupShow stops STAY_TIMER, so the timer must start after it. The two seconds include the 0.35
  // of delay before the label grows.
  StartTimer(STAY_TIMER, STAY_TIME, PopupHide);
}

// For scene files to call.
const Operation operations[] = {
    {"interface.PopupShow", +[](std::string text) { PopupShow(text); }},
    {"interface.PopupHide", PopupHide},
    {"InventoryPopupItem", InventoryPopupItem},
    {"ShowPopUpHO", ShowPopUpHO},
};
}  // namespace

Point PopupPlace(Point pointer, Size bubble, double side) {
  double left = -side, right = 1024 + side;
  // With a 200 by 80 bubble and side 0, a pointer at (100, 50) gives y = 50 + 40 + 40 = 130. As
  // 100 < 200, the bubble goes right of the pointer: x = 100 + 100 + 20 + 32 = 252. At (500, 50)
  // it goes left: x = 500 - 100 - 20 = 380.
  if (pointer.y < bubble.h) {  // no room above it
    double y = pointer.y + bubble.h / 2 + GAP_Y;
    if (pointer.x < left + bubble.w) return {pointer.x + bubble.w / 2 + GAP_X + POINTER_WIDTH, y};
    return {pointer.x - bubble.w / 2 - GAP_X, y};
  }
  // Above the pointer the bubble is centred on it, unless it would cross an edge. With the same
  // bubble, a pointer at (10, 400) gives x = 100 + 20 = 120 and y = 400 - 40 - 40 = 320; at x =
  // 1000 it is held at 924 - 20 = 904.
  double x = pointer.x;
  if (x < left + bubble.w / 2) x = left + bubble.w / 2 + GAP_X;
  if (x > right - bubble.w / 2) x = right - bubble.w / 2 - GAP_X;
  return {x, pointer.y - bubble.h / 2 - GAP_Y};
}

void PopupShow(std::string text, std::vector<std::string> parameters) {
  if (auto* bubble = Added<Popup>()) bubble->Show(text, parameters);
}
void PopupHide() {
  if (auto* bubble = Added<Popup>()) bubble->Hide();
}
