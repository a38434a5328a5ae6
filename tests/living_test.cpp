// Pictures that live by themselves.
#include <cmath>
#include <fstream>

#include "platform/scene/scene_file.hpp"
#include "platform/screen/draw/display_list.hpp"
#include "tests/game.hpp"

namespace {
class Living : public Stage {
 protected:
  // Alone on the screen, 64 by 64 around (500, 400).
  void Show(const std::string& element) {
    std::ofstream(folder_ / "scene.xml") << "<scene><" + element +
                                                " name='it' res='assets/shared/black' at='500 400'/></scene>";
    SceneFile(folder_ / "scene.xml", "tests").Build();
    Set("zv_level", {.visible = false});
    Attach("it", "zv_application");
  }
  DisplayList After(double seconds) {
    Tick(seconds);
    DisplayList list;
    FillDisplayList(list);
    return list;
  }
  void SetPerformanceMode(int mode) {
    Settings settings = GetSettings();
    settings.performance_mode = mode;
    ChangeSettings(settings);
  }
};
}  // namespace

TEST_F(Living, EachMovesTakesNoPressAndStopsInThePerformanceMode) {
  for (auto* element : {"sway", "drift", "lap", "flicker", "ripple", "motes area='-50 -50 100 100'"}) {
    SCOPED_TRACE(element);
    Show(element);
    SetPerformanceMode(0);
    EXPECT_FALSE(After(0.3).LooksLike(After(0.3)));
    EXPECT_EQ(ReachedObject({500, 400}), "");
    SetPerformanceMode(1);
    EXPECT_TRUE(After(0.3).LooksLike(After(0.3)));
  }
}

TEST_F(Living, WhatSwaysKeepsItsFixedEdge) {
  Show("sway fixed='bottom' amount='10' waves='2'");
  double farthest = 0;
  for (int i = 0; i < 30; ++i) {
    auto corners = After(0.4).corners;
    EXPECT_EQ((Point{corners.back().x, corners.back().y}), (Point{532, 432}));
    farthest = std::max(farthest, std::abs(corners.front().x - 468.0));
  }
  EXPECT_NEAR(farthest, 10, 4);
}

TEST_F(Living, WhatDriftsBeginsAgainUnseen) {
  Show("drift period='4'");
  int jumps = 0;
  auto before = After(0).corners;
  for (int frame = 0; frame < 4 * 60; ++frame) {
    auto now = After(1 / 60.0).corners;
    for (size_t i = 0; i < now.size(); ++i)
      if (std::abs(now[i].x - before[i].x) > 2) {
        ++jumps;
        EXPECT_LT(now[i].alp + before[i].alp, 0.01);
      }
    before = now;
  }
  EXPECT_GT(jumps, 0);
}
