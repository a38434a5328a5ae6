// Walks every chapter from its first event to its last. Afterwards every moment of the walk is loaded from its save,
// and must look as it did.
#include "tests/player.hpp"

namespace {
// The dice decide the order of the tasks, and so prove what the progress table says they need; 0 follows the hint.
class Walk : public Player, public testing::WithParamInterface<std::tuple<std::string, unsigned>> {};

TEST_P(Walk, LeadsThroughTheChapter) {
  auto [level, seed] = GetParam();
  const Ways WALKERS[] = {
      {.mode = "casual", .wants_cat = true, .thorough = true, .seed = seed, .solutions = PuzzleSolutions()},
      {.mode = "hardcore", .wants_cat = false, .thorough = true, .seed = seed, .solutions = PuzzleSolutions()},
      {.mode = "advanced", .wants_cat = true, .thorough = false, .seed = seed},
      {.mode = "custom", .wants_cat = false, .thorough = false, .seed = seed},
  };
  Begin(level, "", WALKERS[seed % std::size(WALKERS)]);
  while (DoNextTask()) continue;
  EXPECT_EQ(LeftUndone(), std::vector<std::string>());
  LoadEveryMoment();
}

INSTANTIATE_TEST_SUITE_P(Chapters, Walk,
                         testing::Combine(testing::ValuesIn(AllChapters()), testing::Range(0u, Seeds(4))),
                         [](auto& walk) {
                           return std::get<0>(walk.param) + "_" + std::to_string(std::get<1>(walk.param));
                         });
}  // namespace
