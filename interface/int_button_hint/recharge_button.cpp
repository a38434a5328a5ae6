// Recharging, showing and pressing the hint and skip buttons.
#include "interface/int_button_hint/recharge_button.hpp"

#include <algorithm>
#include <cmath>

#include "platform/platform.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/pieces.hpp"

namespace {
// Runs a button that has to recharge. Reload starts a countdown over a share of the full time and
// sets charging_, which ShowState, GetTime and Press go by. While it charges, Step redraws the
// ring from the countdown. Press only sends messages that tell whether the button was charged; the
// wait begins with Spend or Reload.
constexpr double DEFAULT_TIME = 60, STEP = 0.03;
constexpr int LIGHT_FRAMES = 1440;
}  // namespace

std::string RechargeButton::Object(std::string_view before, std::string_view after) const {
  return std::string(before) + "_int_button_" + std::string(kind_.name) + std::string(after);
}

void RechargeButton::Init() {
  std::string area = Object("obj", "_button"), glow = Object("spr", "_button_focus");
  Hover(area, glow);
  Set(area, {.event_mdown = [this] { Press(); }});
  if (kind_.rests) {
    Set(area, {.event_menter = [this, glow] { GlowIn(charging_ || IsPhoneOrTablet() ? "" : glow); }});
    std::string dark = Object("obj", "_hardcore");
    Hover(dark);
    Set(dark, {.event_mdown = [this] { Press(); }});
  }
  mode_ = Subscription("Command_Interface_UpdateGameMode", [this](const Value&) { UpdateGameMode(); });
  key_ = Subscription("Event_Level_CheatKeyPressed", [this](const Value& pressed) {
    if (pressed["key"].Int() == kind_.debug_key) Reload(0);
  });
  UpdateGameMode();  // the replay level adds its button when the news is over
}

void RechargeButton::WideScreenUpdate() { Set(Name() + "_impl", {.pos_x = kind_.x}); }

// A custom time that is switched on wins. Otherwise the config entry for the mode counts, or 60
// seconds if it is empty; text that isn't a number gives 0. CASUAL halves the result, the default
// too: 60 becomes 30.
double RechargeButton::FullTime() const {
  std::string name(kind_.name);
  const Value& custom = Root()["gamemode_custom"];
  if (GetGameMode() == CUSTOM && custom[name].Bool()) return custom[name + "_value"].Number(DEFAULT_TIME);
  std::string set = Config(name + "_time_" + GetGameModeDesc());
  double seconds = set.empty() ? DEFAULT_TIME : std::max(0.0, std::atof(set.c_str()));
  return GetGameMode() == CASUAL ? seconds / 2 : seconds;
}

void RechargeButton::Reload(double share, double multiplier) {
  double full = FullTime();
  // Whole seconds: half of 60 gives 30, and the tiny addition keeps a product just under 30 from
  // falling to 29. Less than one second becomes 0, so the button is charged at once.
  double left = std::floor(std::clamp(share, 0.0, 1.0) * multiplier * full + 1e-6);
  charging_ = left > 0;
  if (charging_) {
    // GetTime divides by the length this countdown began with, even if the mode has changed since.
    full_ = full;
    StartTimer(Object("tmr", "_reload"), left, [this] {
      charging_ = false;
      ShowState();
      Flash("full");
    });
  }
  ShowState();
}

double RechargeButton::GetTime() const { return charging_ ? TimerReading(Object("tmr", "_reload")) / full_ : 0; }

void RechargeButton::ShowState() {
  Set(Object("obj", "_static"), {.visible = !charging_, .active = !charging_});
  Set(Object("obj", "_reload"), {.visible = charging_, .active = charging_});
  double light = charging_ ? 0.2 : 1;  // the pointer's glow would pass for a full ring
  Set({Object("spr", "_button_focus"), Object("anm", "_button_focus")},
      {.color_r = light, .color_g = light, .color_b = light});
  if (charging_) return Step();
  // Also ends a countdown cut short by a share of 0, whose end would flash, and the timer by which
  // Step keeps calling itself.
  StopTimer(Object("tmr", "_reload"));
  StopTimer(Object("tmr", "_reload_anim"));
}

// The ring follows the countdown, so it is right too when the button was hidden meanwhile.
void RechargeButton::Step() {
  // With 30 of 60 seconds left the share is 0.5, which gives frame 720.
  Set(Object("anm", "_reload"), {.frame = std::floor(std::max(0.0, 1 - GetTime()) * LIGHT_FRAMES)});
  StartTimer(Object("tmr", "_reload_anim"), STEP, [this] { Step(); });
}

void RechargeButton::UpdateGameMode() {
  bool hard = !ModeAllows(std::string(kind_.name).c_str());
  Set(Object("obj", "_active"), {.visible = !hard});
  Set(Object("obj", "_hardcore"), {.visible = hard, .active = hard});
  if (kind_.rests) {
    Set(Object("obj", "_button"), {.input = !hard});
    Set(Object("obj", "_hardcore"), {.input = hard});  // who presses it is told why it is dark
  }
  // Keeps the share, not the seconds: 30 left of 60 becomes 15 of 30. In HARDCORE the countdown
  // runs on unchanged.
  if (charging_ && GetGameMode() != HARDCORE) Reload(GetTime());
}

void RechargeButton::Press() {
  if (!kind_.before.empty()) Send(kind_.before);
  Send(kind_.click, {{std::string(kind_.charged), !charging_}});
}

void RechargeButton::Show() {
  std::string group = Object("obj", "_impl");
  Set(group, {.visible = true, .active = true});
  // Takes presses only once it has faded in; Hide stops them before it fades out.
  Animate(group, Key::alp, {{0, 0}, {MOUSE_OVER_ANIM_TIME, 1, EASE_BOTH}}, [group] { Set(group, {.input = true}); });
}

void RechargeButton::Hide() {
  std::string group = Object("obj", "_impl");
  Set(group, {.input = false});
  Animate(group, Key::alp, {{0, 1}, {MOUSE_OVER_ANIM_TIME, 0, EASE_BOTH}}, [group] { SwitchOff(group); });
}

void RechargeButton::Spend() {
  FadeGlow(Object("spr", "_button_focus"), false);  // else it would outshine the ring under the pointer
  Flash("discharge");
  // A whole recharge; if the full time is 0, the button is charged again at once.
  Reload(1);
}

void RechargeButton::Flash(const std::string& clip) {
  std::string flash = Object("anm", "_reload_start");
  Set(flash, {.visible = true});
  PlayClip(flash, clip, [flash] { Set(flash, {.visible = false}); });
}
