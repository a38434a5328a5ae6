// What the walk leaves out on the coast: the star lock's rules, and what is between the film and the call.
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/solution.hpp"

namespace {
class Coast : public Game {
 protected:
  void Draw(std::initializer_list<int> stars) {
    for (int star : stars) Play({"press spr_lighthouseentrance_star" + std::to_string(star)});
  }
  size_t Lines() { return Children("obj_lighthouseentrance_lines").size(); }
};

TEST_F(Coast, IsLitWhenCalumCallsAfterALoad) {
  Start("levelext", "see_callcalum", "advanced");
  Play({"wait 2"});
  EXPECT_EQ(Get("rm_coast").scale_x, 2);
  EXPECT_EQ(Get("rm_coast").color_r, 1);
}

TEST_F(Coast, CalumCallsHalfASecondAfterTheFilm) {
  Start("levelext", "opn_coast", "advanced");
  Play({"wait 12", "press obj_int_dialog_video_skip", "wait 0.45"});
  EXPECT_FALSE(GetDialogVideoActive());
  LetTimePass(0.15);
  EXPECT_TRUE(GetDialogVideoActive());
}

TEST_F(Coast, ACatThatIsLeftBehindHasNoPlaceOnTheScreen) {
  Start("levelext", "get_pet", "advanced");
  Calmly({"press gzz_coast_telescope", "press gfx_telescope_pet"});
  EXPECT_TRUE(Get("obj_int_pet").visible);
  Play({"press dialog_common_button_right", "until event get_pet = done 10"});
  EXPECT_FALSE(Get("obj_int_pet").visible);
}

TEST_F(Coast, ACatThatOpensACloseUpGoesBackToItsPlace) {
  Start("levelext", "get_pet", "advanced");
  EventRecord("get_pet") = {{"done", 1}, {"choice", true}};
  Restart();
  Calmly({"drag obj_cat_clk_normal gzz_coast_signpost"});
  EXPECT_EQ(Play({"zones"}), "zz_signpost");
  EXPECT_EQ(DraggedObject(), "");
  Play({"drag obj_cat_clk_normal obj_signpost_use_pet", "until event use_pet = done 8"});
}

// The sawn path lies over the middle of the log.
TEST_F(Coast, AHintMarksWhereAPressReachesWhatItMeans) {
  Start("levelext", "get_goldfish", "advanced");
  EventRecord("get_glue")["done"] = 0;
  Restart();
  Calmly({"press grm_hutinwoods_coast", "press obj_int_button_hint_button"});
  ASSERT_TRUE(Exists("obj_hint_gzz_coast_fallentree"));
  EXPECT_EQ(ReachedObject(PositionOnField("obj_hint_gzz_coast_fallentree")), "gzz_coast_fallentree");
}

TEST_F(Coast, TakesTheWhaleInItsOrderAlone) {
  Start("levelext", "win_lighthouseentrance", "advanced");
  Calmly({"press gzz_coast_lighthouseentrance"});
  auto is_rubbed_out = [this] {
    Play({"wait 1.5"});
    return Lines() == 0 && !IsEventDone("win_lighthouseentrance");
  };
  Draw({1, 4, 9, 14, 19, 18, 16, 11, 8, 9, 12, 15, 10});
  EXPECT_EQ(Lines(), 12u) << "nothing tells that it is the wrong way round";
  Draw({5});
  EXPECT_TRUE(is_rubbed_out());
  Draw({5, 10, 15, 12, 9, 14, 19, 18, 16, 11, 8, 9, 4, 1});  // round the body the other way
  EXPECT_TRUE(is_rubbed_out());
  Draw({2, 1, 2});  // a line is drawn only once
  EXPECT_TRUE(is_rubbed_out());
  Draw({5, 10, 10, 5, 10, 15, 12, 9, 8, 11, 16, 18, 19, 14, 4, 1});  // begun anew, and straight through a star
  Play({"until event win_lighthouseentrance = done 9"});
}

const Solution lighthouseentrance("win_lighthouseentrance",
                                  Presses("spr_lighthouseentrance_star", {"5", "10", "15", "12", "9", "8", "11", "16",
                                                                          "18", "19", "14", "9", "4", "1"}));
}  // namespace
