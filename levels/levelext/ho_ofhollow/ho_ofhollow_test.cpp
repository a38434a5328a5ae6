// Reaches for things that the strip doesn't show yet, and uses the tools wrongly and early.
#include "platform/platform.hpp"
#include "tests/presses.hpp"

namespace {
class HollowTree : public Game {
 protected:
  bool Takes(const std::string& thing) {
    bool took = TakesPress("spr_ofhollow_obj_" + thing);
    Play({"wait 1.2"});
    return took;
  }
  void Use(const std::string& tool, const std::string& place) {
    Play({"drag obj_ofhollow_" + tool + " obj_ofhollow_use_" + place, "wait 3.5"});
  }
};

TEST_F(HollowTree, OnlyWhatTheStripShowsCanBeFound) {
  Start("levelscr", "opn_ofhollow_scr", "advanced");
  Play({"wait 2"});
  Use("obj11_2", "crown");
  EXPECT_FALSE(Takes("2") || Takes("7"));
  Use("obj11_2", "mask");
  EXPECT_TRUE(Takes("4") && Takes("7"));
  EXPECT_FALSE(Takes("11"));
  Use("obj_knife", "knife");

  Restart();
  Play({"wait 2"});
  EXPECT_FALSE(Exists("obj_ofhollow_obj_knife"));
  EXPECT_EQ(Get("spr_ofhollow_task_9").pos_x, 250);
  EXPECT_FALSE(Takes("10") || Takes("11") || Takes("win"));
  Use("obj2_2", "crown");
  for (auto thing : {"2", "3", "11", "5", "12", "6", "8", "9", "10"}) EXPECT_TRUE(Takes(thing)) << thing;
  EXPECT_EQ(Get("txt_ofhollow_win").alp, 1);
  Play({"press spr_ofhollow_obj_win", "until room = rm_mysteryroom 8"});
  EXPECT_FALSE(Root()["progress"]["scr"]["win_ofhollow_scr"].Has("task_check"));
}
}  // namespace
