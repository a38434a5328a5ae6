// One player, one profile: the story to its credits, then the bonus chapter, with everything there is to earn.
#include "platform/data/table.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/player.hpp"

namespace {
class WholeGame : public Player {
 protected:
  void PlayThrough(const std::string& level) {
    ASSERT_EQ(GetChapter().level, level);
    GoOnWithTheNextChapter();
    Chapter chapter = GetChapter();
    while (DoNextTask()) continue;
    for (auto& row : chapter.progress)
      EXPECT_TRUE(!row.event.starts_with("get_collect") || IsEventDone(row.event)) << row.event << " in " << row.room;
    LetTimePass(2);
  }
};

TEST_F(WholeGame, EarnsEveryCollectionAndAchievement) {
  Begin("level1", "", {.mode = "hardcore", .solutions = PuzzleSolutions()});
  for (auto* level : {"level1", "level2", "level3"}) PlayThrough(level);
  EXPECT_EQ(GetCurrentRoom(), "rm_credits");
  BeginStory("ext");
  LetTimePass(1);
  PlayThrough("levelext");
  EXPECT_EQ(GetCurrentRoom(), "rm_credits");

  std::set<std::string> unearned;
  for (auto& [name, achievement] : Root()["achievements"].Fields())
    if (achievement.Has("done") && !achievement["done"].Bool()) unearned.insert(name);
  EXPECT_EQ(unearned, (std::set<std::string>{"ho_five_obj_five", "ho_ten_min"})) << "for quicker and slower hands";
  for (auto& row : ReadTable("assets/levels/common/rewards/achievements")) {
    std::string name = row["name"].Text(), counter = row["counter"].Text();
    if (name != "not_skip_ho_4" && name != "not_skip_mg_4") continue;
    EXPECT_EQ(Root()["achievements"]["count"][counter], row["threshold"]) << name << " in achievements.txt is for all";
  }
}
}  // namespace
