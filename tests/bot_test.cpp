// The bot plays every chapter, and its log is read; and how it behaves in trouble.
#include "shared/cheater/bot.hpp"

#include "levels/common/help/hints.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/cheats.hpp"
#include "tests/logged.hpp"
#include "tests/player.hpp"

namespace {
using namespace cheater;

class Bot : public Cheats {
 protected:
  void SetUp() override {
    Cheats::SetUp();
    Configure("bot.screenshot_steps_wait", "0");
  }
  Lines BotLogOf(const std::vector<std::string>& commands) {
    return Logged("BotLog: ", [&] { Play(commands); });
  }
  void PlayEveryChapter(const std::string& mode, bool has_cat);
};

void Bot::PlayEveryChapter(const std::string& mode, bool has_cat) {
  for (auto& [level, room] : CHAPTERS) {
    Start(level, "", mode);
    auto hints = HintRows();
    std::vector<std::string> story;
    for (auto& row : GetChapter().progress)
      if (hints.contains(row.event)) story.push_back(row.event);
    auto is_over = [&] { return TimeScale() == 1 || IsInMenu() || GetChapter().level != level; };
    if (has_cat) EventRecord("get_pet")["choice"] = true;
    auto log = Logged("BotLog: ", [&] {
      Play({"key 84"});
      for (int seconds = 0; seconds < 20000 && !is_over(); ++seconds) LetTimePass(1);
    });
    EXPECT_TRUE(IsInMenu() || GetChapter().level != level || GetCurrentRoom() == "rm_credits");
    for (auto& event : story) EXPECT_TRUE(IsEventDone(event)) << event;
    for (auto& line : log) {
      const HintRow& hint = hints[line.substr(line.rfind(' ') + 1)];
      bool is_search_in_close_up = hint.type == HintRow::win && hint.room == IN_CLOSE_UP;
      EXPECT_FALSE(line.starts_with("BotStepSkip") && !is_search_in_close_up) << line;
    }
  }
}

TEST_F(Bot, PlaysEveryChapter) { PlayEveryChapter("advanced", false); }

TEST_F(Bot, PlaysEveryChapterWithTheCatTheTutorialAndTheHint) {
  Configure("bot.hint_on_step", "true");
  Configure("bot.hint_screenshot_time", "-1");
  PlayEveryChapter("casual", true);
}

TEST_F(Bot, StartsAChapterFromTheMenuAndQuitsWhenItStops) {
  Configure("bot.start", "1");
  Start("level1", "get_bag");
  Configure("bot.allow_skip", "false");
  Configure("bot.clicker.get_mainmap", "left");
  auto log = Logged("BotLog: ", [&] { Start(""), LetTimePass(300); });
  ASSERT_EQ(log.size(), 5u);
  EXPECT_EQ(log[0], "ExecuteActionHandler from config >> get_mainmap");
  EXPECT_EQ(log[3], "BotStepSkip: бот не смог выполнить 'get_mainmap' и был остановлен");
  EXPECT_FALSE(Running());
}

TEST_F(Bot, TriesHarderAtWhatIsCovered) {
  Start("level1", "get_mainmap", "advanced");
  int presses = 0;
  Create(Kind::obj, "spr_thing", "zv_level");
  Set("spr_thing", {.pos_x = 300, .pos_y = 300, .pos_z = 100, .event_mdown = [&] { ++presses; }});
  SetArea("spr_thing", {-50, -50, 100, 100});
  Create(Kind::obj, "cover", "spr_thing");
  SetArea("cover", {-20, -20, 40, 40});
  std::vector<int> seen;
  for (; BotTryObjClick("spr_thing"); seen.push_back(presses)) LetTimePass(0.1);
  EXPECT_EQ(seen, (std::vector{0, 0, 0, 0, 1, 2}));
}

TEST_F(Bot, StopsAtALockThatStaysAndCanBeStartedAgain) {
  Configure("bot.game_lock_check_max", "3");
  Start("level1", "get_mainmap", "advanced");
  Lock(true);
  EXPECT_EQ(BotLogOf({"key 84", "wait 2.5"}), Lines());
  EXPECT_EQ(TimeScale(), 5);
  EXPECT_EQ(BotLogOf({"wait 1"}).back(), "BotStop");
  EXPECT_EQ(TimeScale(), 1);
  Lock(false);
  Play({"key 84", "until event get_mainmap = done 60"});
}

TEST_F(Bot, LeavesARoomOfRewards) {
  for (std::string room : {"rm_achievements", "rm_collectibles", "rm_collectibles2"}) {
    Start("level1", "get_mainmap", "advanced");
    EnterBonusRm(room);
    Play({"wait 2", "key 84", "until event get_mainmap = done 60"});
    BotStop();
  }
}

TEST_F(Bot, IsNotStuckWhileItTouchesThings) {
  Configure("bot.game_prg_repiats_count", "4");
  Configure("bot.all_objs_touch", "10");
  Start("level1", "get_mainmap", "advanced");
  Create(Kind::obj, "piece", "rm_shore");
  Set("piece", {.pos_z = -1, .event_mdown = [] {}});
  for (auto& line : BotLogOf({"key 84", "until event get_mainmap = done 200"}))
    EXPECT_FALSE(line.starts_with("BotStepSkip")) << line;
}

TEST_F(Bot, AsksItsHandlersBeforeItGivesUp) {
  Configure("bot.all_objs_touch", "0");
  Configure("bot.game_lock_check_max", "3");
  Start("level1", "get_mainmap", "advanced");
  HintRows()["get_mainmap"].get_obj = "";
  int asked = 0;
  AddStackHandler("get_mainmap", [&] { return ++asked == 1 && (Lock(true), true); });
  AddLockHandler("get_mainmap", [] { return Lock(false), true; });
  auto log = BotLogOf({"key 84", "until event get_mainmap = done 30"});
  EXPECT_EQ(asked, 2);
  EXPECT_EQ(log.back(), "BotStepSkip: програмное выполнение прогресса get_mainmap");
}

TEST_F(Bot, ScriptedDragsWorkAgainInTheNextLevel) {
  Start("level1", "get_mainmap", "advanced");
  Play({"key 84"});
  StartDrag("inv_lamp");
  EXPECT_EQ(DraggedObject(), "");
  Play({"key 112"});
  StartDrag("inv_lamp");
  EXPECT_EQ(DraggedObject(), "inv_lamp");
}
}  // namespace
