// The label that grows out of the pointer and stays on the screen. The names of items, and of parts of a close-up,
// stand over the bar instead.
#include "interface/int_popup/int_popup.hpp"

#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/zones.hpp"

namespace {
constexpr double DELAY = 0.35, GROW_TIME = 0.2, STAY_TIME = 2;
constexpr double POINTER_WIDTH = 32, GAP_X = 20, GAP_Y = 40;
constexpr double OVER_BAR = 645;
constexpr Point NOWHERE{-1000, -1000};
const std::string BUBBLE = "obj_int_popup_impl", TEXT = "txt_int_popup", SHOW_TIMER = "tmr_int_popup_show",
                  STAY_TIMER = "tmr_port_show_popup";

bool IsItem(const std::string& text) { return text.find("inv_") != std::string::npos; }
// In a close-up, the name of a part would cover what is over it, such as a face.
bool IsPartOfCloseUp(const std::string& text) { return IsInSubRoom() && text.find("_use_") != std::string::npos; }
bool IsName(const std::string& text) { return IsItem(text) || text.find("pop_") != std::string::npos; }

class Popup : public Widget {
 public:
  void Show(const std::string& text, const std::vector<std::string>& parameters) {
    StopTimer(STAY_TIMER);  // that was the label before
    if (text == read_ && PointerPosition() == read_at_) return;
    // What a press has brought under a resting pointer is to be seen first.
    bool waits = !IsItem(text) && IsName(text) && RestsSincePress();
    StartTimer(SHOW_TIMER, DELAY, [=, this] {
      if (waits && RestsSincePress()) Show(text, parameters);
      else Grow(text, parameters);
    });
  }

  void Hide() override {
    StopTimer(SHOW_TIMER);
    if (PointerPosition() != read_at_) read_ = "";
    if (!RestsSincePress()) pressed_at_ = NOWHERE;
    if (!shown_) return;
    shown_ = false;
    Animate(BUBBLE, Key::alp, {{0, 1}, {GROW_TIME, 0, EASE_SLOW_END}},
            [] { Set(BUBBLE, {.visible = false, .active = false}); });
    Animate(BUBBLE, Key::scale_xy, {{0, 1}, {GROW_TIME, 0, EASE_SLOW_END}});
  }

 private:
  bool RestsSincePress() const {
    constexpr double A_TREMBLE = 8;
    return Distance(PointerPosition(), pressed_at_) < A_TREMBLE;
  }

  void HideRead(const std::string& text) {
    read_ = text;
    read_at_ = PointerPosition();
    Hide();
  }

  void Grow(const std::string& text, std::vector<std::string> parameters) {
    shown_ = true;
    parameters.resize(5);
    Set(TEXT, {.text = text,
               .param0 = parameters[0],
               .param1 = parameters[1],
               .param2 = parameters[2],
               .param3 = parameters[3],
               .param4 = parameters[4]});
    Point from = PointerPosition();
    if (IsItem(text) || IsPartOfCloseUp(text)) from.y = OVER_BAR;
    if (IsName(text)) StartTimer(STAY_TIMER, STAY_TIME, [this, text] { HideRead(text); });
    Point to = PopupPlace(from, FitFrame("int_popup", TEXT, DARK_FRAME), SideWidth());
    Set(BUBBLE, {.visible = true, .active = true});
    Animate(BUBBLE, Key::alp, {{0, 0}, {GROW_TIME, 1, EASE_SLOW_START}});
    Animate(BUBBLE, Key::pos_xy, {{0, from}, {GROW_TIME, to, EASE_SLOW_START}});
    Animate(BUBBLE, Key::scale_xy, {{0, 0}, {GROW_TIME, 1, EASE_SLOW_START}});
  }

  bool shown_ = false;
  std::string read_;  // a pointer that rests isn't told again, though a lock came and went under it
  Point read_at_;
  Point pressed_at_ = NOWHERE;
  Subscription press_{"Event_Player_Acts", [this](const Value&) { pressed_at_ = PointerPosition(); }};
};
const WidgetClass<Popup> popup("int_popup");

// A finger can't hover: the press does what the hover did, and then what it did itself.
void InventoryPopupItem(std::string object) {
  Handler enter = Get(object).event_menter, press = Get(object).event_mdown;
  if (!enter) return;
  Set(object, {.event_menter = Handler(), .event_mleave = Handler()});
  Set(object, {.event_mdown = [enter, press](const PointerEvent& event) { enter(event), press(event); }});
}

// Any text, and it goes by itself.
void ShowPopUpHO(std::string text) {
  PopupShow(std::move(text));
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
  if (pointer.y < bubble.h) {  // no room above it
    double y = pointer.y + bubble.h / 2 + GAP_Y;
    if (pointer.x < left + bubble.w) return {pointer.x + bubble.w / 2 + GAP_X + POINTER_WIDTH, y};
    return {pointer.x - bubble.w / 2 - GAP_X, y};
  }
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
