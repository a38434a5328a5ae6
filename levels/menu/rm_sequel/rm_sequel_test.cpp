// The slides come forward, go round and return to the line.
#include "tests/behind_menu.hpp"

namespace {
using SneakPeek = BehindMenu;

TEST_F(SneakPeek, SlidesGoRoundAndBackToTheirPegs) {
  auto places = [] {
    std::string all;
    for (auto* slide : {"spr_sequel_screen_1", "spr_sequel_screen_2", "spr_sequel_screen_3"})
      all += NumberText(Get(slide).pos_y) + "x" + NumberText(Get(slide).scale_x) + " ";
    return all;
  };
  ToMenu();
  Play(
      {"press menu_but_sequel", "wait 1", "press spr_sequel_screen_3", "wait 1", "press btn_sequel_right", "wait 0.8"});
  EXPECT_NE(Command("press btn_sequel_right"), "ok");
  Play({"wait 1"});
  EXPECT_EQ(places(), "384x1 400x0.3 160x0.3 ");
  Play({"press btn_sequel_left", "wait 2", "key 166", "wait 1", "press menu_but_sequel", "wait 1"});
  EXPECT_EQ(places(), "640x0.3 400x0.3 384x1 ");
  Play({"press btn_sequel_close", "wait 1"});
  EXPECT_EQ(places(), "640x0.3 400x0.3 160x0.3 ");
  Play({"press spr_sequel_screen_2", "wait 1", "press spr_sequel_screen_2", "wait 1"});  // it was before the dark
  EXPECT_EQ(Play({"press btn_sequel_rate", "wait 1", "room"}), "rm_menu");
}
}  // namespace
