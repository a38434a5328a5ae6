// What a save may hold where pieces only change places.
#include "levels/common/scenes/resumable.hpp"

#include <gtest/gtest.h>

TEST(Arrangement, FitsOnlyTheSamePiecesInTheSameShape) {
  using List = Value::List;
  Fit fits = Arrangement("state", InRows(std::vector{1, 2, 0, 0}, 2)).fits;
  EXPECT_TRUE(fits(List{List{0, 2}, List{1, 0}}));
  EXPECT_FALSE(fits(List{List{1, 1}, List{2, 0}})) << "a piece twice";
  EXPECT_FALSE(fits(List{List{1, 2, 0, 0}, List()})) << "rows of other lengths";
  EXPECT_FALSE(fits(List{List{1, 2}, List{0, false}})) << "no number";
}
