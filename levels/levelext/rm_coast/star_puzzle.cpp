// The lock of the lighthouse door: the whale that the telescope shows is drawn from star to star, in one line.
#include "levels/levelext/rm_coast/star_puzzle.hpp"

#include <algorithm>
#include <cmath>
#include <set>
#include <string>
#include <vector>

#include "levels/common/help/texts.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int STARS = 19;
constexpr double LINE_LENGTH = 100;  // of its picture
// One of the ways to draw it.
const std::vector<int> WHALE = {5, 10, 15, 12, 9, 8, 11, 16, 18, 19, 14, 9, 4, 1};
const std::string PICTURES = "assets/levels/levelext/rm_coast/star_lock/", LINES = "obj_lighthouseentrance_lines",
                  POINTS = "obj_lighthouseentrance_points", BACK = "spr_lighthouseentrance_mmg_back",
                  TRACE = "lighthouseentrance_trace";
using Links = std::multiset<std::pair<int, int>>;

std::string Star(int star) { return "spr_lighthouseentrance_star" + std::to_string(star); }

// The stars that a path joins, wherever it begins. From 4 to 14 it runs through 9.
Links Joined(const std::vector<int>& path) {
  Links links;
  for (size_t i = 1; i < path.size(); ++i) {
    std::pair<int, int> link = std::minmax(path[i - 1], path[i]);
    if (link == std::pair{4, 14}) links.insert({{4, 9}, {9, 14}});
    else links.insert(link);
  }
  return links;
}

void LayLine(const std::string& line, const std::string& holder, int from, int to) {
  auto &a = Get(Star(from)), &b = Get(Star(to));
  double dx = a.pos_x - b.pos_x, dy = a.pos_y - b.pos_y;
  Create(Kind::spr, line, holder);
  Set(line, {.pos_x = a.pos_x - dx / 2, .pos_y = a.pos_y - dy / 2, .ang = std::atan2(dx, dy)});
  Set(line, {.scale_y = std::hypot(dx, dy) / LINE_LENGTH, .res = PICTURES + "star_line"});
}

void DrawLine(int from, int to, size_t number) {
  auto name = [](std::string kind, size_t n) { return "spr_lighthouseentrance_" + kind + std::to_string(n); };
  LayLine(name("line", number), LINES, from, to);
  if (number > 1 && Get(name("line", number - 1)).ang == Get(name("line", number)).ang) return;
  auto& bend = Get(Star(from));
  Create(Kind::spr, name("point", number), POINTS);
  Set(name("point", number), {.pos_x = bend.pos_x, .pos_y = bend.pos_y, .res = PICTURES + "star_point"});
}

void EraseLines(const std::vector<std::string>& holders) {
  for (auto& holder : holders)
    for (auto& drawn : Children(holder)) Delete(drawn);
}

bool IsOfWhale(const std::vector<int>& path) { return std::ranges::includes(Joined(WHALE), Joined(path)); }

// As far as a stroke was right, it stays in sight, pale, for the next one.
void LeaveTrace(std::vector<int> path) {
  while (!IsOfWhale(path)) path.pop_back();
  if (path.size() <= Children(TRACE).size() + 1) return;
  EraseLines({TRACE});
  for (size_t i = 1; i < path.size(); ++i) LayLine(TRACE + std::to_string(i), TRACE, path[i - 1], path[i]);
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
    EraseLines({LINES, POINTS});
    for (int star : path_) Set(Star(star), {.res = PICTURES + "star"});
    path_.clear();
    Set(BACK, {.input = false});
  }

  void Reset() override { Rub(); }
  void Halt() override { EraseLines({TRACE}); }

  void Press(int star) {
    if (!path_.empty() && star == path_.back()) return Rub();
    bool goes_on = path_.empty() || !Joined(path_).contains(std::minmax(path_.back(), star));
    if (goes_on) Extend(star);
    if (Joined(path_) == Joined(WHALE)) Win();
    else if (!goes_on || path_.size() == WHALE.size()) Fail();
    else if (path_.size() > 1 && IsAtAnEnd()) ShowBbt("bbt_lighthouseentrance_end");
  }

  // The whale has more lines, but none of them goes on from here.
  bool IsAtAnEnd() const {
    Links whale = Joined(WHALE), drawn = Joined(path_);
    auto leads_on = [&](auto& link) {
      return (link.first == path_.back() || link.second == path_.back()) && !drawn.contains(link);
    };
    return std::ranges::includes(whale, drawn) && std::ranges::none_of(whale, leads_on);
  }

  void Extend(int star) {
    PlayAudio("sfx", "clk_chip_light");
    StopAnimation(Star(star), Key::alp);  // it may still flash
    Set(Star(star), {.alp = 1, .res = PICTURES + "star1"});
    Set(BACK, {.input = true});  // a press beside the stars goes nowhere
    if (!path_.empty()) DrawLine(path_.back(), star, path_.size());
    path_.push_back(star);
    bool is_its_end = star == WHALE.front() || star == WHALE.back(), begins = path_.size() == 1;
    if (begins ? !is_its_end : !IsOfWhale(path_)) Wobble(Star(star));
  }

  // The stars flash, and can be pressed meanwhile.
  void Rub() {
    if (path_.empty()) return;
    PlayAudio("sfx", "chip_reset");
    std::set stars(path_.begin(), path_.end());
    LeaveTrace(path_);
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
    Animate(LINES, Key::alp, {{0, 1}, {0.5, 0.3}});
    co_await Moved("star_whale", Key::alp, At{0, 0}, At{0.5, 1});
    co_await Wait(0.8);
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
