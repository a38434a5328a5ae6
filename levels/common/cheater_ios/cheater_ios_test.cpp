// The debug panel for fingers.
#include "shared/progress.hpp"
#include "tests/cheats.hpp"

namespace {
// Plays the debug panel as a finger would, by pressing its objects and reading back texts, input
// flags and progress. Open starts the panel through the console operation and then presses the
// button that unfolds it, so both tests call it after Start. The half second after each press
// outlasts the 0.4 seconds of a button's fade.
class TouchPanel : public Cheats {
 protected:
  void Tap(const std::string& object) { Play({"press " + object, "wait 0.5"}); }
  void Open() {
    EXPECT_FALSE(Exists("wnd_dialog_cheater"));
    Console("*cheater_ios.Init()");
    Tap("spr_dialog_cheater_visible");
  }
};

TEST_F(TouchPanel, MakesAProfileToJumpIntoAChapter) {
  Start("");
  Open();
  EXPECT_FALSE(Get("wnd_dialog_cheater_next").input);
  Tap("wnd_dialog_cheater_f1");
  EXPECT_EQ(CurrentProfile(), "Cheater");
  EXPECT_EQ(Play({"room"}), "rm_shore");
}

TEST_F(TouchPanel, SearchesScrollsAndDoesEvents) {
  Start("level1", "get_mainmap", "advanced");
  Open();
  Tap("wnd_dialog_cheater_next");
  EXPECT_TRUE(IsEventDone("get_mainmap") && !IsEventDone("get_anchorsymbol"));
  Tap("wnd_dialog_cheater_progress");
  for (char key : std::string("fishnetx")) Tap(std::string("wnd_cheater_ios_keyboard_") + key);
  EXPECT_EQ(Get("txt_dialog_cheater_keyboard_info").text, "Not Found");
  Tap("wnd_cheater_ios_keyboard_backspace");
  EXPECT_EQ(Get("txt_dialog_cheater_keyboard_info").text, "Found: 2");
  EXPECT_EQ(Get("obj_dialog_cheater_progress_6").color_r, 0.3);

  // At 760 the thumb is past its end and stops at 474, which brings the last row up to be hovered;
  // at 0 it goes back to the top, where row 7 can be pressed.
  Play({"hold spr_dialog_cheater_scroll", "move 500 760", "release"});
  Play({"hover spr_" + Children("obj_dialog_cheater_list").back().substr(4)});
  Play({"hold spr_dialog_cheater_scroll", "move 500 0", "release"});
  Tap("spr_dialog_cheater_progress_7");
  EXPECT_EQ(Play({"items"}), "inv_anchorsymbol inv_fishnet");
  Tap("wnd_dialog_cheater_rooms");
  Tap("spr_dialog_cheater_room_2");
  EXPECT_EQ(Play({"wait 0.5", "get txt_dialog_cheater_room.text"}), "ho_darkgrotto");
}
}  // namespace
