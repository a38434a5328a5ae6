// Looking, listening and keeping, and the ways that lead on from the extras.
#include <fstream>

#include "platform/screen/picture.hpp"
#include "shared/progress.hpp"
#include "tests/behind_menu.hpp"

namespace {
class Extras : public BehindMenu {
 protected:
  void SetUp() override {
    BehindMenu::SetUp();
    ToMenu();
    Play({"press menu_but_extra", "wait 2"});
  }
  void Press(const std::string& button) { Play({"press btn_extra_" + button, "wait 1"}); }
  void Agree(const std::string& button) { Press(button), Play({"press dialog_common_button_left", "wait 1"}); }
  static std::string Counter() { return Get("txt_extra_play").param0 + "/" + Get("txt_extra_play").param1; }
};

TEST_F(Extras, EveryPictureIsThereAndTheArrowsGoRound) {
  for (auto [screen, count] : {std::pair{"conceptart", 9}, {"wallpapers", 10}}) {
    Press(screen);
    for (int number = count; number >= 1; --number) {
      Press("change_lft");
      EXPECT_EQ(Counter(), std::to_string(number) + "/" + std::to_string(count));
      EXPECT_EQ(FindPicture(Get("spr_extra_window_picture").res)->size, (Size{1366, 768})) << screen << number;
    }
    EXPECT_EQ(Get("spr_extra_" + std::string(screen) + "_focus").alp, 1) << "its tile stays lit";
  }
  Press("change_lft"), Press("change_rgt");
  EXPECT_EQ(Counter(), "1/10");
}

TEST_F(Extras, OneTrackPlaysAtATimeAndOnlyOnItsScreen) {
  const std::pair<std::string, std::string> STEPS[] = {
      {"music", "track_1"}, {"change_lft", "track_4"}, {"music_2", "track_2"},
      {"music", "track_2"}, {"music_2", ""},           {"music_3", "track_3"},
      {"wallpapers", ""},   {"music", "track_3"},      {"achievements", "aud_ho_mus"}};
  for (auto& [button, heard] : STEPS) {
    Press(button);
    EXPECT_EQ(Music(), heard) << button;
  }
  EXPECT_EQ(Play({"press obj_achievements_btn_close", "wait 1", "room"}), "rm_extra");
  EXPECT_EQ(Music(), "track_3");
  EXPECT_EQ(Play({"key 166", "wait 1", "room"}), "rm_menu");
}

TEST_F(Extras, APictureIsSavedBesideWhatIsThereOrThePlayerIsTold) {
  auto home = folder_ / "home";
  Variable own_home("HOME", home), own_config("XDG_CONFIG_HOME", home);
  std::filesystem::create_directories(home);
  std::ofstream(home / "Saltglass wallpaper 1.png") << "mine";
  Agree("save");
  EXPECT_EQ(Box(), "picturesaved");
  EXPECT_EQ(Get("txt_dialog_common").param0, home / "Saltglass wallpaper 1 (2).png");
  Play({"key 166", "wait 1"});
  EXPECT_EQ(ReadFile(home / "Saltglass wallpaper 1.png"), "mine");
  EXPECT_TRUE(ReadFile(home / "Saltglass wallpaper 1 (2).png").starts_with("\x89PNG"));

  std::ofstream(home / "user-dirs.dirs") << "XDG_DOCUMENTS_DIR=\"$HOME/Papers\"\n";
  Press("screensaver"), Agree("set");
  EXPECT_EQ(Box(), "screensaversaved");
  EXPECT_TRUE(std::filesystem::exists(home / "Papers/Saltglass screensaver.png"));

  Variable closed_home("HOME", "/dev/null");
  Play({"key 166", "wait 1"});
  Agree("set");
  EXPECT_EQ(Box(), "notsaved");
}

TEST_F(Extras, TheBonusChapterAnswersAsTheStoriesStand) {
  Press("secretroom");
  EXPECT_EQ(Box(), "unlocksecret");
  const struct {
    bool story_won, bonus_won;
    std::string window, box, progress;
  } CASES[] = {{false, false, "common", "unlockextra", "std"},
               {true, false, "gamemode", "", "ext"},
               {true, true, "common", "finishext", "ext"}};
  for (auto& test : CASES) {
    Play({"key 166", "wait 1"});
    ProgressCommon("std")["gamewin"] = test.story_won;
    ProgressCommon("ext")["gamewin"] = test.bonus_won;
    Press("bonus_chapter");
    EXPECT_TRUE(Get("wnd_dialog_" + test.window).input && Exists("wnd_dialog_" + test.window));
    EXPECT_TRUE(test.box.empty() || Box() == test.box) << test.box;
    EXPECT_EQ(Root()["currentprogress"].Text(), test.progress);
  }
}
}  // namespace
