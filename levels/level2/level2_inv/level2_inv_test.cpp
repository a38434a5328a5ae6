// Plays the items of chapter 2 that hold others. Their parts come from all over the castle, so they are handed in here.
#include "shared/progress.hpp"
#include "tests/close_ups.hpp"

namespace {
class CastleItems : public CloseUps {
 protected:
  void UseAndLoad(const std::string& item) {
    Use(item, item);
    EXPECT_TRUE(IsEventDone("use_" + item));
    SameAfterLoad(item);
  }
};

TEST_F(CastleItems, BadgeTakesEachPieceInItsOwnGap) {
  Start("level2", "use_badgepart1", "advanced");
  Open("vassalbadge");
  Use("badgepart3", "badgepart1");
  EXPECT_FALSE(IsEventDone("use_badgepart3")) << "that is another one's gap";
  for (std::string piece : {"badgepart3", "badgepart1", "badgepart2"}) UseAndLoad(piece);
  Calmly({"press spr_vassalbadge_vampirevassalbadge"});
  EXPECT_TRUE(IsInBar("inv_vampirevassalbadge"));
  EXPECT_FALSE(IsInBar("inv_vassalbadge"));
}

TEST_F(CastleItems, TorchIsNotTakenBeforeItIsTied) {
  Start("level2", "use_tow", "advanced");
  Open("torch");
  Use("rope", "tow");
  EXPECT_FALSE(IsEventDone("use_rope")) << "there is nothing to tie yet";
  Use("tow", "tow");
  Close();
  EXPECT_FALSE(IsInBar("inv_unlittorch"));
  Open("torch");
  UseAndLoad("rope");
  Close();
  EXPECT_TRUE(IsInBar("inv_unlittorch"));
}

TEST_F(CastleItems, PouchLeavesTheStilettoForTheCurtain) {
  Start("level2", "use_stylet", "advanced");
  Open("pouch");
  Use("stylet", "stylet");
  Calmly({"press spr_pouch_leafpart3"});
  EXPECT_TRUE(IsInBar("inv_leafpart3"));
  EXPECT_TRUE(IsInBar("inv_stylet"));
}

TEST_F(CastleItems, OrbOpensAtTheSecondSign) {
  Start("level2", "use_cobra", "advanced");
  Open("orb");
  UseAndLoad("ankh");
  EXPECT_FALSE(TakesPress("spr_orb_dungeonkey"));
  UseAndLoad("cobra");
  Calmly({"press spr_orb_dungeonkey"});
  EXPECT_TRUE(IsInBar("inv_dungeonkey"));
}
}  // namespace
