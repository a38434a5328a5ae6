// Searches the dark grotto, and leaves and loads it between the steps.
#include "tests/presses.hpp"

namespace {
// Plays the grotto through in the story, comparing the room before and after a load at each stage
// from the first finds to the open door. A second test plays its twin, restarts halfway, and
// checks that the win is recorded under the twin's own names and counted apart.
class DarkGrotto : public Game {
 protected:
  void SameAfterLoad(const std::string& step) {
    Game::SameAfterLoad({"ho_darkgrotto", "obj_darkgrotto_taskpanel"}, step);
    EXPECT_EQ(Play({"room"}), "ho_darkgrotto");
  }
  void Find(std::vector<std::string> things) { PressEach("spr_darkgrotto_", things); }
  void Place(const std::string& sign) {
    Calmly({"drag spr_darkgrotto_taskpanel_simbol" + sign + " obj_darkgrotto_use_simbols"});
  }
};

TEST_F(DarkGrotto, FourSignsOpenTheDoor) {
  Start("level1", "win_darkgrotto", "advanced");
  Calmly({"press gho_shore_darkgrotto"});
  // The fish belongs to the second lid, the frog and the sink to the first, so neither lid has its
  // three and sign 1 must still refuse to be dragged.
  Find({"fish", "frog", "sink"});
  SameAfterLoad("three things under two lids");
  EXPECT_NE(Command("drag spr_darkgrotto_taskpanel_simbol1 obj_darkgrotto_use_simbols").substr(0, 2), "ok")
      << "its lid is shut";
  Find({"fawn"});
  Calmly({"drag spr_darkgrotto_taskpanel_simbol1 spr_darkgrotto_bird"});
  SameAfterLoad("a sign that missed the door has gone home");
  Place("1");
  SameAfterLoad("one sign placed");
  Find({"month", "lion", "egg", "crown", "hippocampus", "snail", "flower", "bird"});
  // With 1, 4 and 2 placed, one sign is missing, so the scythe must not be within reach yet.
  for (std::string sign : {"4", "2"}) Place(sign);
  EXPECT_FALSE(TakesPress("spr_darkgrotto_scythe")) << "the door is shut";
  Place("3");
  SameAfterLoad("the door is open");
  Find({"scythe"});
  Calmly({"press obj_int_dialog_ho_button"});
  EXPECT_EQ(Play({"room"}), "rm_shore");
  EXPECT_TRUE(IsInBar("inv_scythe"));
}

TEST_F(DarkGrotto, IsPlayedAgainAsItsTwin) {
  Start("levelscr", "opn_darkgrotto_scr", "advanced");
  Find({"scr_fawn", "sink", "frog", "fish"});
  Place("1");
  Restart();
  EXPECT_EQ(Play({"room"}), "ho_darkgrotto_scr");
  EXPECT_EQ(Parent("spr_darkgrotto_scr_fawn"), "");
  EXPECT_FALSE(Exists("grm_darkgrotto_shore"));
  Find({"month", "lion", "egg", "crown", "hippocampus", "snail", "flower", "bird"});
  for (std::string sign : {"2", "3", "4"}) Place(sign);
  Play({"press obj_int_button_hint_button", "press spr_darkgrotto_scythe", "until room = rm_mysteryroom 3"});
  Value won = Root()["progress"]["scr"]["win_darkgrotto_scr"], count = Root()["achievements"]["count"];
  // The list counts from zero: the fawn is entry 0 and the sink, pressed second, is entry 1.
  EXPECT_EQ(won["found"].At(1)["object"], "spr_darkgrotto_scr_sink");
  EXPECT_EQ(count["secret"], 1);
  EXPECT_EQ(count["win_ho"], 0);
}
}  // namespace
