// A save from the middle of each chapter is cut off by a kill, again and again, and its records are spoilt. The chapter
// can still be played to its end.
#include "shared/progress.hpp"
#include "tests/player.hpp"

namespace {
class Damage : public Player, public testing::WithParamInterface<std::string> {
 protected:
  void BeforeMove(const Move&) override {
    if (Dice(MOVES_TO_A_KILL) == 0) throw Kill();
  }

  // All that the records keep beside what has happened: boards, finds, counts and times. Of a list often one entry.
  void SpoilTheRecords() {
    const Value RUBBISH[] = {"rubbish", -7, 1e30, Value::List(3, "x"), Value{{"a", true}}, Value()};
    for (auto& row : GetChapter().progress)
      for (auto fields = EventRecord(row.event).Fields(); auto& [field, value] : fields)
        if (field != "done" && field != "start" && row.event != "get_pet") {
          Value& kept = EventRecord(row.event)[field];
          bool only_one = value.IsList() && value.Size() > 0 && Dice(2);
          (only_one ? kept.ItemsToChange()[Dice(value.Size())] : kept) = RUBBISH[Dice(std::size(RUBBISH))];
        }
    ProgressCommon()["hinttimer"] = RUBBISH[Dice(std::size(RUBBISH))];
    StoreRoot();
  }

  struct Kill {};
  static constexpr int MOVES_TO_A_KILL = 40;
};

TEST_P(Damage, LeavesAChapterThatCanBeWon) {
  Begin(GetParam(), "", {.thorough = false});
  for (bool goes_on = true; goes_on;) {
    try {
      goes_on = DoNextTask();
    } catch (const Kill&) {
      if (Dice(2)) SpoilTheRecords();
      Restart(false);
    }
  }
  EXPECT_EQ(LeftUndone(), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Chapters, Damage, testing::ValuesIn(AllChapters()),
                         [](auto& chapter) { return chapter.param; });
}  // namespace
