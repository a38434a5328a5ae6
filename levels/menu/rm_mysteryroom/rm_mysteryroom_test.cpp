// The replay room's two boxes of slides.
#include "shared/progress.hpp"
#include "tests/behind_menu.hpp"

namespace {
class ReplayRoom : public BehindMenu {
 protected:
  std::string Press(const std::string& button) {
    Play({"press obj_mysteryroom_button_" + button, "wait 0.5"});
    return Slide();
  }
  static std::string Slide() {
    std::filesystem::path picture = Get("spr_mysteryroom_screen").res;
    return picture.parent_path().filename();
  }
};

TEST_F(ReplayRoom, EachBoxKeepsItsPlaceAndGoesRound) {
  ToMenu();
  ProgressCommon("ext")["gamewin"] = true;
  Enter("rm_extra");
  Play({"press btn_extra_secretroom", "wait 1"});
  EXPECT_EQ(Slide(), "mg_carts");
  EXPECT_EQ(Press("arrow_left"), "mg_swimin");
  EXPECT_EQ(Press("ho"), "ho_bookroom");
  EXPECT_EQ(Press("arrow_right"), "ho_cabinetal");
  EXPECT_EQ(Press("mg"), "mg_swimin");
  EXPECT_EQ(Press("arrow_right"), "mg_carts");
  Press("ho");
  Play({"press obj_mysteryroom_button_menu", "wait 1", "press btn_extra_secretroom", "wait 1"});
  EXPECT_EQ(Slide(), "ho_cabinetal");
}

TEST_F(ReplayRoom, ADamagedChoiceShowsASlideThatExists) {
  ToMenu();
  Root()["progress"]["scr"]["mysteryroom"] = {{"type", "no"}, {"current", {{"mg", 99}, {"ho", -3}}}};
  Enter("rm_mysteryroom");
  EXPECT_EQ(Slide(), "mg_swimin");
  EXPECT_EQ(Press("ho"), "ho_bookroom");
}
}  // namespace
