// How toasts slide, stay and count.
#include "interface/common/toast.hpp"

#include <algorithm>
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
constexpr double FRAME = 1.0 / 60, SLIDE_TIME = 0.6, STAY_TIME = 3, READING_TIME = 1.5, DROP = 50;
constexpr Size ROOM_FOR_TITLE{176, 24};

// A talk, a film and the guide would go on over the rewards, and leave the play screen as it is during them.
bool SomethingGoesOn() {
  std::string shown = GetIntShown();
  for (auto widget : {InterfaceWidget_DialogCharacter, InterfaceWidget_DialogVideo, InterfaceWidget_StrategyGuide})
    if (shown == widget.name) return true;
  return false;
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
  came_in_zone_ = IsInSubRoom();
  bool was_out = std::exchange(is_out_, true);
  PlayAudio("sfx", "achievement_show");
  double back = std::abs(way_.from - Get(panel_).pos_x) * SLIDE_TIME / std::abs(way_.to - way_.from);
  Animate(panel_, Key::pos_x, {{back, way_.from, EASE_SLOW_END}, {back + SLIDE_TIME, way_.to, EASE_SLOW_END}}, [this] {
    has_arrived_ = true;
    arrived_ = Now();
    StartTimer(timer_, STAY_TIME, [this] { Hide(); });
    Arrived();
  });
  if (!was_out) LetOthersFirst();
}

// Who has looked closer since it came means what he sees there.
bool Toast::IsMeantForWhatLiesBeneath() const {
  bool looks_closer = GetIntShown() == InterfaceWidget_Deploy_Inv.name || (IsInSubRoom() && !came_in_zone_);
  return IsSearchingOrSolving() || looks_closer;
}

// Nor does it slide beneath a press that was on its way. It leaves the screen to a film or a talk, and comes once more if
// nobody can have read it.
Act Toast::LetOthersFirst() {
  for (; is_out_ && !SomethingGoesOn(); co_await Wait(FRAME))
    Set(switched_, {.input = has_arrived_ && !IsMeantForWhatLiesBeneath()});
  if (!is_out_) co_return;
  bool is_read = has_arrived_ && Now() - arrived_ > READING_TIME;
  Hide();
  while (!is_read && !is_out_ && !PlayerIsFree()) co_await Wait(FRAME);
  if (!is_read && !is_out_) SlideIn();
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
  if (SomethingGoesOn() || !FindRoom(room)) co_return;  // the replay level has no coins and keepsakes
  HoldDelay(true);
  ShowCursor(CURSOR_NULL);
  if (IsInSubRoom()) {
    CloseSubRoomAll();
    Locked input;
    co_await Wait(wait);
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
