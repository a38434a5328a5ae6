// The half-moon window: a mark wanders over it by itself, and a press throws the hook to where the mark is.
#include "levels/level1/rm_castlewall/window_puzzle.hpp"

#include <cmath>
#include <string>

#include "levels/common/rooms/drop.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double SPEED = 150;  // on each axis
const std::string AIM = "spr_halfcirclewindow_aim", MISS = "vid_halfcirclewindow_hook_lose";

class HookThrow : public Puzzle {
 public:
  HookThrow() : Puzzle("halfcirclewindow") {}

 private:
  SavedFields Fields() const override { return {}; }
  void ShowState() override {}  // every visit begins with the mark sliding in

  void BindPieces() override {
    Set("obj_halfcirclewindow_click", {.event_mdown = [this] { TryCatch(); }});
  }

  // Each axis swings by itself, always to somewhere beyond its middle.
  static void Swing(Key axis) {
    bool across = axis == Key::pos_x;
    double from = across ? Get(AIM).pos_x : Get(AIM).pos_y;
    double to = across ? (from < 17 ? Random(17, 105) : Random(-101, -71))
                       : (from < -158 ? Random(-158, -94) : Random(-222, -158));
    Animate(AIM, axis, {{0, from}, {std::abs(to - from) / SPEED, to}}, [axis] { Swing(axis); });
  }

  static Act StartAim() {
    Locked input;
    StopAnimation(AIM, Key::pos_y);
    Set(AIM, {.pos_y = -100, .visible = true});
    Animate(AIM, Key::alp, {{0, 0}, {0.3, 1}});
    co_await Moved(AIM, Key::pos_x, At{0, -150}, At{0.6, -100});
    Swing(Key::pos_y);
    Swing(Key::pos_x);
  }

  void Begin(bool) override { StartAim(); }
  void Reset() override { StartAim(); }

  void Halt() override {
    StopAnimation(AIM, Key::pos_x);
    StopAnimation(AIM, Key::pos_y);
    FadeTo(AIM, 0, 0.1);
  }

  Act TryCatch() {
    if (CurrentPuzzle() != this) co_return;
    if (ApplyObj(AIM, "obj_halfcirclewindow_target", Where::in_zone)) co_return co_await Win();
    Locked input;
    Halt();
    PlayAudio("sfx", "miss_chain");
    SetPosition(MISS, PositionOf(AIM));
    co_await Film(MISS);
    if (CurrentPuzzle() == this) StartAim();
  }

  Act Finale() override {
    PlayAudio("sfx", "chain_target");
    co_await Film("vid_halfcirclewindow_hook_win");
  }
};
}  // namespace

std::shared_ptr<Puzzle> WindowPuzzle() { return std::make_shared<HookThrow>(); }
