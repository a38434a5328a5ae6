// Scrolling the shop window.
#include "levels/level3/ho_ofshopwindow/panorama.hpp"

#include <algorithm>
#include <cmath>

#include "shared/interface/tasks.hpp"
#include "shared/lock.hpp"

namespace {
constexpr double LENGTH = 4097, WIDE = 1366, MIDDLE = 512, STEP = 400, SPEED = 1000, ARROW_WIDTH = 94;

const std::string STRIP = "obj_ofshopwindow_move_obj", THINGS = "obj_ofshopwindow_objects",
                  LEFT = "obj_ofshopwindow_arrow_lft", RIGHT = "obj_ofshopwindow_arrow_rgt";

double Offset() { return Get(STRIP).pos_x; }
double LeftEnd() { return (WIDE - FieldWidth()) / 2; }
double RightEnd() { return WIDE - LENGTH - LeftEnd(); }
double WithinEnds(double offset) { return std::clamp(offset, RightEnd(), LeftEnd()); }
bool IsOnScreen(Point at) { return std::abs(at.x - MIDDLE) <= FieldWidth() / 2.0; }
bool IsBetweenArrows(Point at) { return std::abs(at.x - MIDDLE) <= FieldWidth() / 2.0 - ARROW_WIDTH; }

void SetArrows() {
  Set(LEFT, {.visible = Offset() < LeftEnd(), .input = Offset() < LeftEnd()});
  Set(RIGHT, {.visible = Offset() > RightEnd(), .input = Offset() > RightEnd()});
}
}  // namespace

void Panorama::BindArrows() {
  Set(LEFT, {.event_mdown = [this] { PressArrow(STEP); }});
  Set(RIGHT, {.event_mdown = [this] { PressArrow(-STEP); }});
}

void Panorama::WideScreenUpdate() const {
  Set(LEFT, {.pos_x = MIDDLE - FieldWidth() / 2.0});
  Set(RIGHT, {.pos_x = MIDDLE + FieldWidth() / 2.0 - ARROW_WIDTH});
  Set(STRIP, {.pos_x = WithinEnds(Offset())});
  SetHint();
}

// The hint chooses among what takes input. So it stays in the view while anything is left there, and then looks
// along the whole window.
void Panorama::SetHint() const {
  auto things = Children(THINGS);
  std::erase_if(things, [](auto& thing) { return Exists(thing + "_fly"); });  // it is on its way to its slot
  auto is_offered = [&](auto& thing) { return IsOnScreen(PositionOnField(thing)) && !is_barred_(thing); };
  bool none = std::ranges::none_of(things, is_offered);
  for (auto& thing : things) Set(thing, {.input = none || is_offered(thing)});
}

void Panorama::PressArrow(double step) {
  double to = WithinEnds(Offset() + step);
  if (to != Offset()) Scroll({{0, Offset()}, {std::abs(to - Offset()) / SPEED, to}}, {});
}

bool Panorama::AnmForHint(Callback then) {
  auto hint = TaskPanelGetHoHint();
  if (!hint || IsBetweenArrows(hint->spots.back().at)) return false;
  double to = WithinEnds(Offset() + MIDDLE - hint->spots.back().at.x);
  if (to == Offset()) return false;
  Scroll({{0, Offset()}, {1, to, EASE_BOTH}, {1.2, to}}, std::move(then));
  return true;
}

Act Panorama::Scroll(std::vector<At> way, Callback then) {
  Locked input;
  Until arrival([&](Callback end) { Animate(STRIP, Key::pos_x, way, std::move(end)); });
  co_await arrival;
  input.Open();
  SetHint();
  SetArrows();
  if (then) then();
}
