// Reaches for a changing thing too early, and leaves the game while they change.
#include "tests/replayed_search.hpp"

namespace {
class Storeroom : public ReplayedSearch {
 protected:
  bool Takes(int thing) { return ReplayedSearch::Takes("object_" + std::to_string(thing)); }
};

TEST_F(Storeroom, FourThingsChangeOnceTheListIsDone) {
  Enter("ofstoreroom");
  EXPECT_FALSE(Takes(13));
  for (int thing : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 16, 13}) EXPECT_TRUE(Takes(thing)) << thing;
  ComeBack();
  EXPECT_EQ(Get("txt_ofstoreroom_taskpanel_task").param0, "2");
  EXPECT_EQ(Get("obj_ofstoreroom_object_16").alp, 0);
  EXPECT_TRUE(Takes(14) && Takes(15));
  ExpectWon();
}
}  // namespace
