// The lock of the lighthouse door: the whale that the telescope shows is drawn from star to star, in its order.
#include "levels/levelext/rm_coast/star_puzzle.hpp"

#include <algorithm>
#include <cmath>
#include <set>
#include <string>
#include <vector>

#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int STARS = 19;
constexpr double LINE_LENGTH = 100;  // of its picture
const std::vector<int> WHALE = {5, 10, 15, 12, 9, 8, 11, 16, 18, 19, 14, 9, 4, 1};
const std::vector<int> STRAIGHT_THROUGH = {5, 10, 15, 12, 9, 8, 11, 16, 18, 19, 14, 4, 1};  // 9 lies on the way
const std::string PICTURES = "assets/levels/levelext/rm_coast/star_lock/", LINES = "obj_lighthouseentrance_lines",
                  POINTS = "obj_lighthouseentrance_points", BACK = "spr_lighthouseentrance_mmg_back";

std::string Star(int star) { return "spr_lighthouseentrance_star" + std::to_string(star); }

void DrawLine(int from, int to, size_t number) {
  auto name = [](std::string kind, size_t n) { return "spr_lighthouseentrance_" + kind + std::to_string(n); };
  auto &a = Get(Star(from)), &b = Get(Star(to));
  double dx = a.pos_x - b.pos_x, dy = a.pos_y - b.pos_y, ang = std::atan2(dx, dy);
  Create(Kind::spr, name("line", number), LINES);
  Set(name("line", number), {.pos_x = a.pos_x - dx / 2, .pos_y = a.pos_y - dy / 2, .ang = ang});
  Set(name("line", number), {.scale_y = std::hypot(dx, dy) / LINE_LENGTH, .res = PICTURES + "star_line"});
  if (number > 1 && Get(name("line", number - 1)).ang == ang) return;
  Create(Kind::spr, name("point", number), POINTS);
  Set(name("point", number), {.pos_x = a.pos_x, .pos_y = a.pos_y, .res = PICTURES + "star_point"});
}

Act Flash(std::string star) {
  Set(star, {.res = PICTURES + "star2"});
  co_await Moved(star, Key::alp, At{0, 1}, At{0.3, 0, EASE_BOTH});
  Set(star, {.res = PICTURES + "star"});
  Animate(star, Key::alp, {{0, 0}, {0.3, 1, EASE_BOTH}});
}

class StarFigure : public Puzzle {
 public:
  StarFigure() : Puzzle("lighthouseentrance") {}

 private:
  SavedFields Fields() const override { return {}; }  // a stroke is short, and a load begins it anew

  void BindPieces() override {
    for (int star = 1; star <= STARS; ++star) Set(Star(star), {.event_mdown = [this, star] { Press(star); }});
  }

  void ShowState() override {
    for (auto& holder : {LINES, POINTS})
      for (auto& drawn : Children(holder)) Delete(drawn);
    for (int star : path_) Set(Star(star), {.res = PICTURES + "star"});
    path_.clear();
    Set(BACK, {.input = false});
  }

  void Reset() override { Rub(); }

  bool IsJoined(int from, int to) const {
    for (size_t i = 1; i < path_.size(); ++i)
      if (std::minmax(path_[i - 1], path_[i]) == std::minmax(from, to)) return true;
    return false;
  }

  void Press(int star) {
    if (!path_.empty() && star == path_.back()) return Rub();
    bool goes_on = path_.empty() || !IsJoined(path_.back(), star);
    if (goes_on) Extend(star);
    if (path_ == WHALE || path_ == STRAIGHT_THROUGH) Win();
    else if (!goes_on || path_.size() == WHALE.size()) Fail();
  }

  void Extend(int star) {
    PlayAudio("sfx", "clk_chip_light");
    StopAnimation(Star(star), Key::alp);  // it may still flash
    Set(Star(star), {.alp = 1, .res = PICTURES + "star1"});
    Set(BACK, {.input = true});  // a press beside the stars goes nowhere
    if (!path_.empty()) DrawLine(path_.back(), star, path_.size());
    path_.push_back(star);
  }

  // The stars flash, and can be pressed meanwhile.
  void Rub() {
    if (path_.empty()) return;
    PlayAudio("sfx", "chip_reset");
    std::set stars(path_.begin(), path_.end());
    ShowState();
    for (int star : stars) Flash(Star(star));
  }

  Act Fail() {
    Locked input;
    Rub();
    co_await Wait(1);
  }

  Act Solve() override {
    ShowState();
    for (int star : WHALE) {
      Extend(star);
      co_await Wait(0.15);
    }
    co_await Wait(0.15);
    co_await Win();
  }

  Act Finale() override {
    co_await Moved(LINES, Key::alp, At{0.3, 0, EASE_BOTH});
    Animate("obj_lighthouseentrance_mmg", Key::alp, {{0, 1}, {0.3, 0}});
    PlayAudio("sfx", "metal_slide_open");
    co_await Clip("anm_lighthouseentrance_anm_open_mg", "anm_open_mg");
    PlayAudio("sfx", "win_mmg");
  }

  std::vector<int> path_;
};
}  // namespace

std::shared_ptr<Puzzle> StarPuzzle() { return std::make_shared<StarFigure>(); }
