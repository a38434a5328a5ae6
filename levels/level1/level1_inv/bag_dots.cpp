// The board in the satchel's lock: a pearl runs into a circle and comes out of the other one of the same colour.
#include "levels/level1/level1_inv/bag_dots.hpp"

#include <array>
#include <map>
#include <set>
#include <vector>

#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Plays a board on which a pearl rests on one circle and can run to those that WAYS lists for it.
// ShowState puts it on the saved circle and Light marks the circles in reach. A press starts Run,
// which puts out the lights, follows the bends, brings the pearl out at the partner circle, saves
// that and lights the next choices. Reaching the goal wins instead, and Finale plays the opening
// that the caller handed in.
constexpr std::string_view PEARL = "spr_bag_mmg_dot";
constexpr int CIRCLES = 20, DEAD_END = 2, GOAL = 20;
constexpr double STRETCH = 0.45, PUFF = 0.35;

// The other circle of the same colour. The first circle and the goal have none.
constexpr std::array<int, CIRCLES + 1> PARTNER = {0,  0,  17, 10, 8, 6,  5, 13, 4,  15, 3,
                                                  16, 19, 7,  18, 9, 11, 2, 14, 12, 0};

// From a circle to another, and the bends on the way.
using Bends = std::vector<Point>;
// The target itself is not among the bends, since Run adds it, so an empty list is a straight run.
// Each direction needs its own entry: 5 to 6 has the bends of 6 to 5 in reverse. Circles 2, 17 and
// 20 have no ways out.
const std::map<int, std::map<int, Bends>> WAYS = {
    {1, {{6, {{186, 61}, {126, 2}}}, {7, {{186, 61}, {126, 2}}}}},
    {3, {{5, {}}}},
    {4, {{5, {}}}},
    {5, {{3, {}}, {4, {}}, {6, {{1, 120}, {65, 174}, {125, 120}}}}},
    {6,
     {{5, {{125, 120}, {65, 174}, {1, 120}}},
      {7, {{126, 2}}},
      {9, {{-1, -3}, {-67, 61}}},
      {10, {{-1, -3}}},
      {13, {{-1, -3}, {-67, 61}, {-128, -1}}},
      {16, {{-1, -3}, {-67, 61}, {-128, -1}}},
      {17, {{-1, -3}, {-67, 61}, {-128, -1}, {-71, -58}, {-128, -115}}}}},
    {7, {{6, {{127, 2}}}, {11, {{253, -119}}}}},
    {8, {{9, {}}}},
    {9,
     {{6, {{-66, 60}, {0, 0}}},
      {8, {}},
      {10, {{-1, -3}}},
      {13, {{-67, 61}, {-128, -1}}},
      {16, {{-67, 61}, {-128, -1}}},
      {17, {{-67, 61}, {-128, -1}, {-71, -58}, {-128, -115}}}}},
    {10,
     {{6, {{-1, -3}}},
      {9, {{-1, -3}, {-67, 61}}},
      {13, {{-1, -3}, {-67, 61}, {-128, -1}}},
      {16, {{-1, -3}, {-67, 61}, {-128, -1}}},
      {17, {{-1, -3}, {-67, 61}, {-128, -1}, {-71, -58}, {-128, -115}}}}},
    {11, {{7, {{253, -119}}}}},
    {12, {{13, {}}}},
    {13,
     {{6, {{-128, -1}, {-65, 60}, {1, -2}}},
      {9, {{-128, -1}, {-65, 60}}},
      {10, {{-128, -1}, {-65, 60}, {1, -2}}},
      {12, {}},
      {16, {{-128, -1}}},
      {17, {{-128, -1}, {-71, -58}, {-128, -115}}}}},
    {14, {{15, {}}}},
    {15, {{14, {}}}},
    {16,
     {{6, {{-128, -1}, {-65, 60}, {1, -2}}},
      {9, {{-128, -1}, {-65, 60}}},
      {10, {{-128, -1}, {-65, 60}, {1, -2}}},
      {13, {{-128, -1}}},
      {17, {{-128, -1}, {-71, -58}, {-128, -115}}}}},
    {18, {{19, {}}, {20, {}}}},
    {19, {{18, {}}}},
};

// Returns a reference, so the empty answer for a circle without ways has to be static.
const std::map<int, Bends>& WaysFrom(int circle) {
  static const std::map<int, Bends> NONE;
  auto found = WAYS.find(circle);
  return found == WAYS.end() ? NONE : found->second;
}
std::string Area(int circle) { return "obj_bag_mmg_" + std::to_string(circle); }
std::string Glow(int circle) { return "spr_bag_mmg_" + std::to_string(circle) + "_dot"; }
Point Place(int circle) { return PositionOf(Area(circle)); }

class PearlRun : public Puzzle {
 public:
  explicit PearlRun(std::function<Act()> opening) : Puzzle("bag_mg"), opening_(std::move(opening)) {}

 private:
  SavedFields Fields() const override {
    // A saved circle must be one where a run can end. 17 is refused because a pearl that enters it
    // comes out at 2, and 20 because it wins; 2 is accepted although nothing leads on from there.
    auto can_rest_on = [](const Value& circle) {
      return Whole(1, CIRCLES)(circle) && (circle == DEAD_END || WAYS.contains(circle.Int()));
    };
    return {{"state", 1, can_rest_on}};
  }
  int Pearl() const { return Saved("state").Int(); }  // the circle on which it rests

  void BindPieces() override {
    for (int i = 1; i <= CIRCLES; ++i) {
      // Every circle gets its handler once; which of them can be pressed is decided later by
      // .input alone.
      Set(Area(i), {.event_mdown = OwnMove([this, i] { return Run(i); })});
      Hover(Area(i));  // a hand in every mode: there is little else to show that one can press here
    }
  }

  void ShowState() override {
    for (int i = 1; i <= CIRCLES; ++i) {
      Set(Area(i), {.input = false});
      // A fade still running would overwrite the alp set on the next line.
      StopAnimation(Glow(i), Key::alp);
      Set(Glow(i), {.alp = 0});
    }
    lit_.clear();
    Point place = Place(Pearl());
    // A run can leave the pearl shrunk to nothing, so its scale is put back along with its place.
    Set(PEARL, {.pos_x = place.x, .pos_y = place.y, .scale_x = 1, .scale_y = 1});
    Light();
  }

  void Light() {
    for (auto& [to, way] : WaysFrom(Pearl())) {
      lit_.insert(to);
      Set(Area(to), {.active = true, .input = true});
      Animate(Glow(to), Key::alp, {{0, 0}, {0.3, 0.6}});
      Animate(Glow(to), Key::scale_xy, {{0, 1.5}, {0.5, 1.4}, {1, 1.5}}, {.loop = true});
    }
  }

  void LightsOff() {
    for (int circle : lit_) {
      Set(Area(circle), {.input = false});
      StopAnimation(Glow(circle), Key::scale_xy);
      Animate(Glow(circle), Key::alp, {{0.3, 0}});
    }
    lit_.clear();
  }

  Act Run(int to) {
    LightsOff();
    // Copied because the target's place is added to it. at() would throw for a circle out of
    // reach, but only lit circles take a press.
    Bends way = WaysFrom(Pearl()).at(to);
    way.push_back(Place(to));
    for (Point next : way) {
      PlayAudio("sfx", "chip_replace");
      // Each stretch takes the same time whatever its length: from 6 to 17 there are five bends
      // and the target, so 6 * 0.45 = 2.7.
      co_await Moved(PEARL, Key::pos_xy, At{STRETCH, next});
    }
    PlayAudio("sfx", "teleport_ball");
    co_await Moved(PEARL, Key::scale_xy, At{0, 1}, At{PUFF / 3, 1.2}, At{PUFF, 0});
    // Has to come before the lookup, as the goal's partner is 0 and there is no such circle.
    if (to == GOAL) co_return co_await Win();
    // A run from 1 to 7, for example, comes out at 13.
    int out = PARTNER[static_cast<size_t>(to)];
    SetPosition(PEARL, Place(out));
    co_await Moved(PEARL, Key::scale_xy, At{0, 0}, At{PUFF / 2, 1.2}, At{PUFF, 1});
    // Until here the saved circle is the one the run began on, so a game left on the way returns
    // there.
    Save("state", out);
    Light();
  }

  Act Solve() override {
    Reset();
    // Comes after Reset, so that no circle lit for the starting position can be pressed during the
    // win.
    LightsOff();
    return Win();
  }

  Act Finale() override { return opening_(); }

  std::set<int> lit_;
  std::function<Act()> opening_;  // of the satchel
};
}  // namespace

std::shared_ptr<Puzzle> BagDots(std::function<Act()> opening) { return std::make_shared<PearlRun>(std::move(opening)); }
