// Fades, glowing buttons, panels that come and go, borrowed objects.
#include "shared/interface/pieces.hpp"

#include <cmath>

#include "platform/screen/window.hpp"

void FadeTo(std::string_view object, double alp, double full_time, Ease ease, Callback end) {
  double now = Get(object).alp;
  Animate(object, Key::alp, {{0, now}, {std::abs(alp - now) * full_time, alp, ease}}, std::move(end));
}

void GlowIn(std::string_view glow, Cursor cursor) {
  ShowCursor(cursor);
  if (!glow.empty()) FadeTo(glow, 1, MOUSE_OVER_ANIM_TIME, EASE_SLOW_END);
}

void GlowOut(std::string_view glow) {
  ShowCursor(CURSOR_DEFAULT);
  if (!glow.empty()) FadeTo(glow, 0, MOUSE_OVER_ANIM_TIME, EASE_SLOW_START);
}

void Hover(std::string_view button, std::string_view glow, Cursor cursor) {
  std::string name(glow);
  Set(button, {.event_menter = Handler([name, cursor] { GlowIn(name, cursor); }),
               .event_mleave = Handler([name] { GlowOut(name); })});
}

void SwitchOn(std::string_view object) { Set(object, {.visible = true, .active = true, .input = true}); }
void SwitchOff(std::string_view object) { Set(object, {.visible = false, .active = false, .input = false}); }

void SetArea(std::string_view object, Rect area) {
  Set(object, {.inputrect_init = true,
               .inputrect_x = area.x,
               .inputrect_y = area.y,
               .inputrect_w = area.w,
               .inputrect_h = area.h});
}

void Borrowed::Take(std::string_view object, std::string_view holder) {
  name_ = object;
  home_ = Parent(object);
  Attach(object, holder);
}

void Borrowed::GiveBack() {
  if (home_.empty()) Detach(name_);
  else Attach(name_, home_);
  name_.clear();
}
