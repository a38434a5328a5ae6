// Fades, glowing buttons, panels that come and go, borrowed objects.
#include "shared/interface/pieces.hpp"

#include <cmath>

#include "shared/game_mode.hpp"
#include "shared/names.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Widgets build their looks here from animated opacity and switched properties. Hover installs
// handlers that end in Glow, then FadeGlow, then FadeTo, which starts from the present opacity so
// that a reversed fade doesn't jump. Panels switch on before they fade in and switch off after
// they fade out. Borrowed remembers an object's parent between Take and GiveBack.
void Glow(std::string_view glow, bool on, double full_time) {
  if (!glow.empty()) FadeGlow(glow, on, full_time, on ? EASE_SLOW_END : EASE_SLOW_START);
}
}  // namespace

void FadeTo(std::string_view object, double alp, double full_time, Ease ease, Callback end) {
  double now = Get(object).alp;
  // The time shrinks with the distance: from 0.4 to 1 with a full time of 0.3 takes 0.18.
  Animate(object, Key::alp, {{0, now}, {std::abs(alp - now) * full_time, alp, ease}}, std::move(end));
}

void FadeGlow(std::string_view glow, bool on, double full_time, Ease ease, Callback end) {
  FadeTo(glow, on, full_time, ease, std::move(end));
  std::string twin = "anm_" + GetObjectName(glow);
  // Reduced effects only stop a twin from appearing; one already shown still fades out.
  if (!glow.starts_with("spr_") || !Exists(twin) || (on && EffectsAreReduced())) return;
  Set(twin, {.visible = true, .active = true});
  // The twin is switched off only once its fade has ended. The caller's end belongs to the glow's
  // own fade.
  FadeTo(twin, on, full_time, ease, [twin, on] { Set(twin, {.visible = on, .active = on}); });
}

void GlowIn(std::string_view glow, Cursor cursor) {
  ShowCursor(cursor);
  Glow(glow, true, MOUSE_OVER_ANIM_TIME);
}
void GlowOut(std::string_view glow) {
  ShowCursor(CURSOR_DEFAULT);
  Glow(glow, false, MOUSE_OVER_ANIM_TIME);
}

void Hover(std::string_view button, std::string_view glow, Cursor cursor, double full_time, void (*show)(int)) {
  // The handlers outlive this call, so the glow's name is copied into a string.
  auto hover = [=, glow = std::string(glow)](bool over) {
    return [=] {
      show(over ? cursor : CURSOR_DEFAULT);
      Glow(glow, over, full_time);
    };
  };
  Set(button, {.event_menter = hover(true), .event_mleave = hover(false)});
}

void HoverAloud(std::string_view button, std::string_view glow) {
  Hover(button, glow);
  // Replaces only the enter handler, so it must follow Hover, whose leave handler stays in use.
  Set(button, {.event_menter = [name = std::string(glow)] { GlowIn(name), PlayAudio("sfx", "guidance"); }});
}

void Click() { PlayAudio("sfx", "click_menu"); }
void FlashKey(std::string_view key) { Animate(key, Key::color_rgb, {{0, 1}, {0.15, 0.6}, {0.3, 1}}); }

void SwitchOn(std::string_view object) { Set(object, {.visible = true, .active = true, .input = true}); }
void SwitchOff(std::string_view object) { Set(object, {.visible = false, .active = false, .input = false}); }

void Allow(std::string_view button, bool on) {
  double light = on ? 1 : 0.5;
  Set(button, {.color_r = light, .color_g = light, .color_b = light, .input = on});
}

void SetArea(std::string_view object, Rect area) {
  Set(object, {.inputrect_init = true,
               .inputrect_x = area.x,
               .inputrect_y = area.y,
               .inputrect_w = area.w,
               .inputrect_h = area.h});
}

Rect AreaOf(std::string_view object) {
  const Properties& its = Get(object);
  return {its.inputrect_x, its.inputrect_y, its.inputrect_w, its.inputrect_h};
}

void ShowPanel(std::string_view panel, double time, Ease ease, Callback end) {
  // On before the fade, so the panel takes presses while still transparent.
  SwitchOn(panel);
  Animate(panel, Key::alp, {{0, 0}, {time, 1, ease}}, std::move(end));
}

void HidePanel(std::string_view panel, double time, Ease ease, Callback end) {
  // Input goes first, so a fading panel takes no press. SwitchOff then runs before end, which may
  // therefore show the same panel again.
  Set(panel, {.input = false});
  Animate(panel, Key::alp, {{0, 1}, {time, 0, ease}}, [panel = std::string(panel), end = std::move(end)] {
    SwitchOff(panel);
    if (end) end();
  });
}

void Borrowed::Take(std::string_view object, std::string_view holder) {
  name_ = object;
  // The parent must be read before Attach changes it. Only one object is remembered, so give it
  // back before taking another.
  home_ = Parent(object);
  Attach(object, holder);
}

void Borrowed::GiveBack() {
  if (home_.empty()) Detach(name_);
  else Attach(name_, home_);
  // An empty Name() tells that nothing is borrowed.
  name_.clear();
}
