// Sets the runes as fast as the hand goes.
#include "tests/replayed_search.hpp"

namespace {
using SecretRoom = ReplayedSearch;

TEST_F(SecretRoom, TheRunesFlySideBySide) {
  Enter("secretroom");
  for (int i = 1; i <= 12; ++i) EXPECT_TRUE(Takes("item" + std::to_string(i)));
  Play({"wait 2"});
  for (int i = 1; i <= 12; ++i) {
    EXPECT_TRUE(Takes("item_part" + std::to_string(i)));
    Play({"wait 0.1"});
  }
  Play({"wait 4", "press obj_secretroom_stone"});
  ExpectWon();
}
}  // namespace
