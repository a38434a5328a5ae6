// How toasts slide, stay and count.
#include "interface/common/toast.hpp"

#include <cmath>

#include "levels/common/delay.hpp"
#include "levels/common/search/search.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "platform/platform.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
constexpr double FRAME = 1.0 / 60, SLIDE_TIME = 0.6, STAY_TIME = 3, DROP = 50;
constexpr Size ROOM_FOR_TITLE{176, 24};

// A talk, a film and the guide would go on over the rewards, and leave the play screen as it is during them. Nor does
// the way lead there from the credits.
bool MustStay() {
  std::string shown = GetIntShown();
  for (auto widget : {InterfaceWidget_DialogCharacter, InterfaceWidget_DialogVideo, InterfaceWidget_StrategyGuide})
    if (shown == widget.name) return true;
  return !GetBonusRm().empty();
}
}  // namespace

void Toast::Init() {
  panel_ = "obj_" + Name();
  timer_ = "tmr_" + Name() + "_hide";
  switched_ = Exists(panel_ + "_root") ? panel_ + "_root" : panel_;
  Set(panel_, {.pos_x = way_.from});
}

void Toast::WideScreenUpdate() { Set(Name(), {.pos_x = way_.base + way_.side * SideWidth()}); }

// One that is still there goes back first, at the same speed.
void Toast::SlideIn() {
  StopTimer(timer_);
  SwitchOn(switched_);
  has_arrived_ = false;
  if (!std::exchange(is_out_, true)) LetPressesThrough();
  PlayAudio("sfx", "achievement_show");
  double back = std::abs(way_.from - Get(panel_).pos_x) * SLIDE_TIME / std::abs(way_.to - way_.from);
  Animate(panel_, Key::pos_x, {{back, way_.from, EASE_SLOW_END}, {back + SLIDE_TIME, way_.to, EASE_SLOW_END}}, [this] {
    has_arrived_ = true;
    StartTimer(timer_, STAY_TIME, [this] { Hide(); });
    Arrived();
  });
}

// Whoever searches or solves means what lies beneath. Nor does it slide beneath a press that was on its way.
Act Toast::LetPressesThrough() {
  for (; is_out_; co_await Wait(FRAME)) Set(switched_, {.input = has_arrived_ && !IsSearchingOrSolving()});
}

void Toast::Hide() {
  is_out_ = false;
  StopTimer(timer_);
  Set(switched_, {.input = false});
  PlayAudio("sfx", "achievement_hide");
  Animate(panel_, Key::pos_x, {{SLIDE_TIME, way_.from, EASE_SLOW_START}},
          [this] { Set(switched_, {.visible = false}); });
}

void Toast::StayWhileHovered(std::string_view button, std::string_view glow) {
  std::string light(glow);
  Set(button, {.event_menter =
                   [this, light] {
                     GlowIn(light);
                     Set(timer_, {.active = false});
                   },
               .event_mleave =
                   [this, light] {
                     GlowOut(light);
                     Set(timer_, {.active = true});
                   }});
}

Act Toast::Visit(std::string room, double wait) {
  Hide();
  if (MustStay() || !FindRoom(room)) co_return;  // the replay level has no coins and keepsakes
  HoldDelay(true);
  ShowCursor(CURSOR_NULL);
  if (IsInSubRoom()) {
    CloseSubRoomAll();
    Locked input;
    co_await ::Wait(wait);  // whether or not the toast is still there
  }
  EnterBonusRm(room);
}

void CounterToast::Init() {
  Toast::Init();
  FitText("txt_" + Name() + "_title", 19, ROOM_FOR_TITLE);
}

void CounterToast::Show(int count) {
  count_ = count;
  Set("txt_" + Name() + "_num_coins_unit", {.text = (count - 1) % 10});
  Set("txt_" + Name() + "_num_coins_scores", {.text = (count - 1) / 10});
  SlideIn();
}

void CounterToast::Arrived() {
  Roll(1, "unit", count_ % 10);
  if (count_ % 10 == 0) Roll(2, "scores", count_ / 10);
}

// The old digit drops out of its window while light runs through, then the new one drops in and settles.
Act CounterToast::Roll(int place, std::string digit, int to) {
  std::string frame = "obj_" + Name() + "_frame_" + std::to_string(place);
  Animate("spr_" + Name() + "_roll_" + std::to_string(place), Key::alp,
          {{0, 0}, {0.1, 1, EASE_BOTH}, {0.4, 1}, {0.5, 0, EASE_BOTH}});
  Animate(frame, Key::pos_y, {{0, DROP}, {0.15, 0, EASE_BOTH}, {0.25, 0}}, {.relative = true});
  co_await Moved(frame, Key::scale_y, At{0, 1}, At{0.1, 0, EASE_BOTH}, At{0.25, 0});
  Set("txt_" + Name() + "_num_coins_" + digit, {.text = to});
  Animate(frame, Key::pos_y, {{0, -DROP}, {0.1, 0}, {0.2, 5}, {0.3, 0}}, {.relative = true});
  Animate(frame, Key::scale_y, {{0, 0}, {0.1, 1}, {0.2, 1.7}, {0.3, 1}});
}
