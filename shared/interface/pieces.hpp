// What every widget needs: fades that begin at the present opacity, buttons that glow, panels that come and go.
#pragma once
#include <string>
#include <string_view>

#include "platform/scene/scene.hpp"
#include "platform/screen/window.hpp"
#include "platform/time/animate.hpp"
#include "shared/cursors.hpp"

inline constexpr double MOUSE_OVER_ANIM_TIME = 0.3;

// A fade from 0 to 1 takes full_time; from the opacity that the object has now, its share of it.
void FadeTo(std::string_view object, double alp, double full_time = MOUSE_OVER_ANIM_TIME, Ease ease = EASE_EVEN,
            Callback end = {});

// A glow spr_<name> may have a moving twin, anm_<name>, which comes with it unless effects are reduced.
void FadeGlow(std::string_view glow, bool on, double full_time = MOUSE_OVER_ANIM_TIME, Ease ease = EASE_EVEN,
              Callback end = {});

// Under the pointer a button's glow fades in and the pointer changes. Without a glow only the pointer does.
void Hover(std::string_view button, std::string_view glow = "", Cursor cursor = CURSOR_HAND,
           double full_time = MOUSE_OVER_ANIM_TIME, void (*show)(int cursor) = ShowCursor);
void HoverAloud(std::string_view button, std::string_view glow);  // with the tick of the menus
void Click();                                                     // the sound of a pressed button
void FlashKey(std::string_view key);                              // a key of a drawn keyboard was pressed
void GlowIn(std::string_view glow, Cursor cursor = CURSOR_HAND);
void GlowOut(std::string_view glow);

void SwitchOn(std::string_view object);            // seen, alive and pressable
void SwitchOff(std::string_view object);           // none of it
void Allow(std::string_view button, bool on);      // off: grey, and takes no press
void SetArea(std::string_view object, Rect area);  // for the pointer, in its own coordinates
Rect AreaOf(std::string_view object);              // empty when none was set
inline Point MiddleOf(Rect area) { return {area.x + area.w / 2, area.y + area.h / 2}; }
inline Rect AreaAround(Size size) { return {-size.w / 2, -size.h / 2, size.w, size.h}; }

// A panel fades in, and out again. It takes presses from the first moment to the beginning of its end.
void ShowPanel(std::string_view panel, double time, Ease ease, Callback end = {});
void HidePanel(std::string_view panel, double time, Ease ease, Callback end = {});

// An object taken from wherever it hangs, and given back there.
class Borrowed {
 public:
  void Take(std::string_view object, std::string_view holder);
  void GiveBack();  // off screen when it hung nowhere
  const std::string& Name() const { return name_; }

 private:
  std::string name_, home_;
};
