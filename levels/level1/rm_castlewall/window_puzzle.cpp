// How the mark wanders, and what becomes of a throw.
#include "levels/level1/rm_castlewall/window_puzzle.hpp"

#include <cmath>
#include <string>

#include "levels/common/rooms/drop.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SPEED = 150;            // on each axis
constexpr double MISS_STRIKES_AT = -90;  // in its film
const std::string AIM = "spr_halfcirclewindow_aim", MISS = "vid_halfcirclewindow_hook_lose";

// Each axis swings by itself, always to somewhere beyond its middle.
void AimAnim(Key axis) {
  bool across = axis == Key::pos_x;
  double from = across ? Get(AIM).pos_x : Get(AIM).pos_y;
  double to = across ? (from < 17 ? Random(17, 105) : Random(-101, -71))
                     : (from < -158 ? Random(-158, -94) : Random(-222, -158));
  Animate(AIM, axis, {{0, from}, {std::abs(to - from) / SPEED, to}}, [axis] { AimAnim(axis); });
}

Act StartAim() {
  Locked input;
  StopAnimation(AIM, Key::pos_y);
  Set(AIM, {.pos_y = -100, .visible = true});
  Animate(AIM, Key::alp, {{0, 0}, {0.3, 1}});
  co_await Moved(AIM, Key::pos_x, At{0, -150}, At{0.6, -100});
  AimAnim(Key::pos_y);
  AimAnim(Key::pos_x);
}
}  // namespace

void WindowPuzzle::BindPieces() {
  Set("obj_halfcirclewindow_click", {.event_mdown = [this] { TryCatch(); }});
}

void WindowPuzzle::Begin(bool) { StartAim(); }
void WindowPuzzle::Reset() { StartAim(); }

void WindowPuzzle::Halt() {
  StopAnimation(AIM, Key::pos_x);
  StopAnimation(AIM, Key::pos_y);
  FadeTo(AIM, 0, 0.1);
}

Act WindowPuzzle::TryCatch() {
  if (CurrentPuzzle() != this) co_return;
  if (ApplyObj(AIM, "obj_halfcirclewindow_target", Where::in_zone)) co_return co_await Win();
  Locked input;
  Halt();
  PlayAudio("sfx", "miss_chain");
  Set(MISS, {.pos_x = Get(AIM).pos_x - MISS_STRIKES_AT});
  co_await Film(MISS);
  if (CurrentPuzzle() == this) StartAim();
}

Act WindowPuzzle::Finale() {
  PlayAudio("sfx", "chain_target");
  co_await Film("vid_halfcirclewindow_hook_win");
}
