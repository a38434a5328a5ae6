// Leaves the cave with things in the air, and reaches for the lever before the last has landed.
#include "platform/platform.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "tests/presses.hpp"

namespace {
class Cave : public Game {
 protected:
  bool Takes(const std::string& thing) { return TakesPress("spr_ofcave_" + thing); }
};

TEST_F(Cave, ThingsCountOnceWhenTheyLandOrThePlayerLeaves) {
  Start("level3", "opn_ofcave", "advanced");
  GotoRoom("ho_ofcave");
  Play({"wait 2"});
  for (auto thing :
       {"candle", "coins", "fur", "hauberk", "helm", "leaf", "leather", "pen", "potion", "rose", "scallop"})
    EXPECT_TRUE(Takes(thing)) << thing;
  EXPECT_FALSE(Takes("scallop"));
  GotoRoom("rm_infrontofcastle");
  EXPECT_EQ(EventRecord("win_ofcave")["found"].Size(), 11u);
  Play({"wait 2"});
  GotoRoom("ho_ofcave");
  Play({"wait 2"});
  EXPECT_TRUE(Takes("scrool"));
  EXPECT_FALSE(Takes("lever"));
  Play({"wait 1"});
  Restart();
  Play({"wait 2"});
  EXPECT_TRUE(Get("txt_ofcave_lasttask").visible);
  EXPECT_TRUE(Takes("lever"));
  EXPECT_TRUE(IsEventDone("win_ofcave"));
}
}  // namespace
