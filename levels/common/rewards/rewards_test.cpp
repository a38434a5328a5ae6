// What is given for the way the player plays, and that none of it is lost.
#include "levels/common/rewards/achievements.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/talk/typewriter.hpp"
#include "platform/pointer/pointer.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/widget.hpp"
#include "shared/profile.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/game.hpp"

namespace {

// A level with a single search room and two widgets, enough for awards to be given and shown. With
// "again" it reads the saved root first, which stands for the game being started anew.
const LevelModule level("rewards", [](std::string_view parameter) {
  if (parameter == "again") LoadRoot();
  WidgetsAdd({{InterfaceWidget_Lock, 1490}, {InterfaceWidget_achievements, 25}});
  Create(Kind::obj, "ho_attic");
  GotoRoom("ho_attic");
});

class Rewards : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("rewards");
  }
  static bool Earned(const std::string& name) { return Root()["achievements"][name]["done"].Bool(); }
  static int Count(const char* counter) { return Root()["achievements"]["count"][counter].Int(); }
};

// Each case gives the pauses before its finds. Five times 0.9 puts them at 0.9, 1.8, 2.7, 3.6 and
// 4.5 s, which is quick enough for both awards.
TEST_F(Rewards, ThreeOrFiveFindsInARowCountOnlyWhenQuickAndInOneVisit) {
  struct Case {
    const char* what;
    double seen_before;
    std::vector<double> waits;  // before each find
    bool three, five;
  };
  const Case cases[] = {
      {"three at once", 0, {0.5, 0.5, 0.5}, true, false},
      {"three too slow", 0, {2, 1, 1}, false, false},
      {"three at once after an earlier visit", 10, {0.5, 0.5, 0.5}, false, false},
      {"the last three of four", 10, {0.5, 3, 1, 1}, true, false},
      {"five", 0, {0.9, 0.9, 0.9, 0.9, 0.9}, true, true},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    Start("rewards");
    // Awards outlast a search, so every case begins with none; otherwise one earned in an earlier
    // case would be taken for this one's.
    Root().Erase("achievements");
    InitAchievements();
    // Has to be set before PassingHoStart, so that the search begins with this time already behind
    // it.
    EventRecord("win_attic")["time_passing"] = c.seen_before;
    PassingHoStart("ho_attic");
    for (double wait : c.waits) {
      LetTimePass(wait);
      PassingHoCheck("ho_attic");
    }
    EXPECT_EQ(Earned("ho_three_obj_three"), c.three);
    EXPECT_EQ(Earned("ho_five_obj_five"), c.five);
  }
}

// The visits last 60, 40 and 50 seconds, 150 in all. The 500 between the first two and the one
// after the restart belong to no search and must not be added.
TEST_F(Rewards, TimeAddsUpOverVisitsAndStarts) {
  // The time of ho_attic is kept with the event win_attic, so the chapter is given that step.
  GetChapter().progress = {{"win_attic", ""}};
  PassingHoStart("ho_attic");
  LetTimePass(60);
  PassingHoStop("ho_attic");
  LetTimePass(500);
  PassingHoStart("ho_attic");
  LetTimePass(40);
  PassingStop();  // closed in the middle of the search
  SwitchLevel("rewards", "again");
  LetTimePass(1);
  PassingHoStart("ho_attic");
  LetTimePass(50);
  PassingHoWin("ho_attic");
  EXPECT_EQ(Count("ho_3"), 1) << "150 s";
  EXPECT_FALSE(Earned("ho_one_min"));

  PassingMgStart("carts");
  LetTimePass(30);
  // Noted before the win is reported, so that the win is seen as a skipped one and adds nothing to
  // win_mg.
  EventRecord("win_carts")["skip_clk"] = true;
  PassingMgWin("carts");
  EXPECT_EQ(Count("win_mg"), 0) << "skipped";
  PassingMgStart("figured");
  PassingMgWin("figured");
  EXPECT_TRUE(Earned("mg_one_min_1"));
}

TEST_F(Rewards, WhatStillWaitsInTheSaveIsShownInTheNextChapter) {
  auto shown = [] { return Get("txt_int_achievements_achiev_name").text; };
  AddProfile("PLAYER");
  // The unknown name is given first, so that it would stand in the way of hard_mode if it weren't
  // dropped.
  GiveAchiev("no_such_thing");
  GiveAchiev("hard_mode");
  EXPECT_EQ(shown(), "");
  // No time has passed since the awards were given, so the toast is still empty and hard_mode goes
  // into the save unshown.
  StoreRoot();
  SwitchLevel("rewards", "again");
  LetTimePass(2);
  EXPECT_EQ(shown(), "str_achievements_name_hard_mode");
  EXPECT_FALSE(Root()["achievements"].Has("no_such_thing"));
}

// Every row plays its stories in order and asks for the award once, after the last. A casual "scr"
// does no harm. An "ext" begun casually and then gone on with as hardcore does not count, while
// "std" counts again after a reset.
TEST_F(Rewards, HardcoreIsWantedInBothStoriesFromFirstToLast) {
  struct Played {
    std::string story;
    GameMode mode;
    int anew = 0;  // times that it was begun again
  };
  const struct {
    const char* what;
    std::vector<Played> played;
    bool earned;
  } CASES[] = {
      {"both", {{"std", HARDCORE}, {"scr", CASUAL}, {"ext", HARDCORE}}, true},
      {"the last one", {{"std", CASUAL}, {"ext", HARDCORE}}, false},
      {"not all the time", {{"std", HARDCORE}, {"ext", CASUAL}, {"ext", HARDCORE}}, false},
      {"both, the second time", {{"std", CASUAL}, {"std", HARDCORE, 1}, {"ext", HARDCORE}}, true},
      {"the first one twice", {{"std", HARDCORE}, {"ext", HARDCORE}, {"std", HARDCORE, 2}, {"ext", HARDCORE}}, true},
      {"half of the last one", {{"std", CASUAL}, {"ext", CASUAL}, {"std", HARDCORE, 1}, {"ext", HARDCORE}}, false},
  };
  for (auto& test : CASES) {
    SCOPED_TRACE(test.what);
    ProfileInit();
    for (auto& played : test.played) {
      // Two resets in a row, as in "the first one twice", must not lose what was reached before
      // them.
      for (int times = 0; times < played.anew; ++times) ProgressReset(played.story, true);
      // The story is named first, because the calls after it don't say which one they mean.
      Root()["currentprogress"] = played.story;
      ProgressCommon()["gamestart"] = true;
      CountHardMode(played.mode);
      if (played.story == "std") SetEventDone("see_outro_lvl3");
    }
    PassingHardCoreWin();
    EXPECT_EQ(Earned("hard_mode"), test.earned);
  }
}

// The same coin taken twice counts once. The reset clears the story's events, and
// LoadCollections() sets them again for what was really taken: coin 1 and the keepsake come back,
// coin 2 stays open.
TEST_F(Rewards, WhatWasCollectedStaysTakenWhenTheStoryBeginsAnew) {
  GetCollect2(1);
  GetCollect2(1);
  GetCollectItem("get_collect_item_1_2");
  EXPECT_EQ(Root()["collectibles2"]["count"].Int(), 1);
  ProgressReset("std", true);
  EXPECT_FALSE(IsEventDone("get_collect2_obj_1"));
  // The steps to be restored have to be in the chapter's list before LoadCollections() is called.
  GetChapter().progress = {{"get_collect2_obj_1", ""}, {"get_collect2_obj_2", ""}, {"get_collect_item_1_2", ""}};
  LoadCollections();
  EXPECT_TRUE(IsEventDone("get_collect2_obj_1"));
  EXPECT_FALSE(IsEventDone("get_collect2_obj_2"));
  EXPECT_TRUE(IsEventDone("get_collect_item_1_2"));
}

// Walks through every room of a chapter and asks what a press on each distant coin would reach. It
// has to be the gate to a close-up, or the coin would be seen but lead nowhere.
TEST_F(Rewards, ACoinSeenFromAfarOpensItsCloseUp) {
  const std::pair<std::string, std::string> LATE[] = {{"level1", "get_collect_item_1_1"},
                                                      {"level2", "get_relic"},
                                                      {"level3", "opn_castleyard3"},
                                                      {"levelext", "get_collect2_obj_25"}};
  for (auto& [level, next] : LATE) {
    StartAnew(level, next, "advanced");
    int coins = 0;
    // The names are copied, so the loop keeps its list even if the chapter changes under it.
    for (auto rooms = GetChapter().room_names; auto& room : rooms) {  // the last one leads to the next chapter
      if (!room.starts_with("rm_")) continue;
      GotoRoom(room);
      LetTimePass(5);
      DialogTaskHide();
      LetTimePass(1);
      for (auto& picture : Children(room)) {
        std::string reached = ReachedObject(PositionOnField(picture));
        if (!picture.ends_with("_collect") || reached.find("int_") != std::string::npos) continue;  // behind the bar
        ++coins;
        EXPECT_EQ(reached.substr(0, 4), "gzz_") << picture << " lies under " << reached;
      }
    }
    // Without this the test would also pass if it found no coins at all.
    EXPECT_GE(coins, 5) << level;
  }
}

TEST_F(Rewards, TypewriterWritesWholeLetters) {
  // Six bytes in six seconds make one byte a second. The third byte, where the second letter
  // starts, is due after two seconds: at 1.9 s only the first letter is there, at 2.1 s the second
  // appears whole.
  AddStrings("t_typed = Ä€b\n", "test");  // 2 + 3 + 1 bytes
  Create(Kind::txt, "txt_note", "ho_attic");
  std::string ends;
  PrintText("txt_note", "t_typed", 6, [&] { ends += "1"; });
  EXPECT_EQ(Get("txt_note").text, "Ä");
  LetTimePass(1.9);
  EXPECT_EQ(Get("txt_note").text, "Ä");
  LetTimePass(0.2);
  EXPECT_EQ(Get("txt_note").text, "Ä€");
  PrintText("txt_note", "t_typed", 6, [&] { ends += "2"; });
  EXPECT_EQ(ends, "1") << "a second text finishes the first";
  LetTimePass(5.8);
  EXPECT_EQ(ends, "1");
  LetTimePass(0.3);
  EXPECT_EQ(ends, "12");
  // Once all is written, the object holds the text's name again in place of the letters typed so
  // far, and disprawtext is off.
  EXPECT_EQ(Get("txt_note").text, "t_typed");
  EXPECT_FALSE(Get("txt_note").disprawtext);
}

}  // namespace
