// Things hide fairly. Every search of every chapter is played, and each thing is measured as it is about to be found.
#include <cmath>
#include <numbers>

#include "levels/common/search/search.hpp"
#include "platform/scene/object.hpp"
#include "platform/screen/large.hpp"
#include "tests/player.hpp"
#include "tests/true_art.hpp"

namespace {
constexpr double LEAST_WIDTH = 36, LEAST_SHARE = 0.5, STEP = 2;
constexpr Rect NARROW_FIELD = {0, 0, 1024, 768};

// From the side where it is thinnest.
double WidthOf(const std::vector<Point>& points) {
  double least = points.empty() ? 0 : INFINITY;
  for (double angle = 0; angle < std::numbers::pi && !points.empty(); angle += std::numbers::pi / 12) {
    auto along = [&](Point at) { return at.x * std::cos(angle) + at.y * std::sin(angle); };
    auto [first, last] = std::ranges::minmax(points, {}, along);
    least = std::min(least, along(last) - along(first) + STEP);
  }
  return least;
}

void ExpectFair(const std::string& thing) {
  Object& object = *Find(thing);
  Rect area = OwnArea(object);
  Transform on_screen = ScreenTransform(object);
  double step = STEP / std::hypot(on_screen.a, on_screen.b);
  std::vector<Point> reached;
  Point sum;
  size_t own = 0;
  for (double x = area.x + step / 2; x < area.x + area.w; x += step)
    for (double y = area.y + step / 2; y < area.y + area.h; y += step) {
      if (!object.properties.inputrect_init && !IsSolidAt(object, {x, y})) continue;
      Point at = on_screen({x, y});
      sum = {sum.x + at.x, sum.y + at.y};
      ++own;
      if (NARROW_FIELD.Contains(at) && ReachedObject(at) == thing) reached.push_back(at);
    }
  EXPECT_GE(WidthOf(reached), LEAST_WIDTH) << thing << " is too thin for the pointer; give it a wider area";
  EXPECT_GE(reached.size(), own * LEAST_SHARE) << thing << " lies under something that takes its presses";
  Point middle = {sum.x / static_cast<double>(own), sum.y / static_cast<double>(own)};
  EXPECT_EQ(ReachedObject(middle), thing) << thing << " has a hollow in its middle; give it an area";
}

class FairSearches : public Player {
 protected:
  void BeforeMove(const Move& move) override {
    if (unmeasured_.erase(move.object)) ExpectFair(move.object);
  }
  std::set<std::string> unmeasured_;
};

TEST_F(FairSearches, EveryThingIsWideEnoughAndInReach) {
  std::map<std::string, std::map<std::string, std::set<std::string>>> things;  // by level, and event of their search
  std::set<std::string> drawings;
  for (auto& [level, room] : CHAPTERS) {
    Start(level);
    for (const Search* search : Searches())
      for (auto& task : search->Tasks())
        if (task.pressed) things[level][search->Event()].insert(task.objects.begin(), task.objects.end());
    EXPECT_FALSE(things[level].empty()) << level;
    for (auto& [event, objects] : things[level])
      for (auto& thing : objects)
        if (Picture* picture = FindPicture(Get(thing).res)) drawings.insert(DrawingOf(*picture));
  }
  TrueArt art("fair-searches", drawings);
  for (auto& [level, searches] : things)
    for (auto& [event, objects] : searches) {
      Begin(level, event, {.thorough = false});
      unmeasured_ = objects;
      Do(event);
      EXPECT_EQ(unmeasured_, std::set<std::string>()) << "the hint never leads to these";
    }
}
}  // namespace
