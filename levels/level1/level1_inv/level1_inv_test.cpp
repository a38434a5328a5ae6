// Plays the items that hold others. After every step the game is closed and started again, and must look the same.
#include "levels/common/help/hints.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"
#include "tests/close_ups.hpp"
#include "tests/solution.hpp"

namespace {
using HolderItems = CloseUps;

TEST_F(HolderItems, SatchelGivesAllItHolds) {
  Start("level1", "use_rosepart", "advanced");
  Open("bag");
  for (std::string petal : {"chamomilepart", "rosepart", "tulippart"}) {
    Use(petal, "parts");
    SameAfterLoad(petal);
  }
  for (std::string circle : {"7", "9", "14", "20"}) {
    Calmly({"press obj_bag_mmg_" + circle});
    SameAfterLoad("circle " + circle);
  }
  EXPECT_EQ(Play({"event win_bag_mg"}), "done");
  EXPECT_FALSE(TakesPress("spr_bag_ho_obj_4")) << "its row is out of view";
  for (std::string thing : {"3", "2", "1", "5", "4"}) {
    Calmly({"press spr_bag_ho_obj_" + thing});
    if (thing != "4") SameAfterLoad("thing " + thing);
  }
  Calmly({"press obj_int_dialog_ho_button"});
  EXPECT_TRUE(IsInBar("inv_furball"));
  SameAfterLoad("prize");
}

TEST_F(HolderItems, PocketEmptiesTheSatchel) {
  Start("level1", "use_key", "advanced");
  Open("bag");
  Use("key");
  SameAfterLoad("key");
  Calmly({"press spr_bag_blackheart"});
  SameAfterLoad("heart");
  Close();
  EXPECT_TRUE(IsInBar("inv_matches")) << "what is left comes along";
  EXPECT_FALSE(IsInBar("inv_bag"));
}

TEST_F(HolderItems, BoardCanBeStartedAgainAndSkipped) {
  Start("level1", "win_bag_mg", "advanced");
  Open("bag");
  PressEach("obj_bag_mmg_", {"6", "3", "17"});
  EXPECT_EQ(Play({"root progress.std.win_bag_mg.state"}), "2") << "the dead end";
  EXPECT_FALSE(TakesPress("obj_bag_mmg_5"));
  ResetPuzzle();
  EXPECT_EQ(Play({"root progress.std.win_bag_mg.state"}), "1");
  PressEach("obj_bag_mmg_", {"7", "9", "14", "19"});
  EXPECT_EQ(Play({"event win_bag_mg"}), "started") << "the circle beside the goal";
  for (int nowhere : {99, 20}) {
    EventRecord("win_bag_mg")["state"] = nowhere;
    Restart();
    Open("bag");
    EXPECT_EQ(Play({"root progress.std.win_bag_mg.state"}), "1");
  }
  SkipPuzzle();
  EXPECT_EQ(Play({"event win_bag_mg"}), "done");
}

TEST_F(HolderItems, LampIsLit) {
  Start("level1", "use_fuelflask", "advanced");
  Open("lamp");
  Use("matches", "fuelflask");
  EXPECT_EQ(Play({"event use_matches"}), "open") << "there is no oil in it";
  Use("fuelflask");
  SameAfterLoad("oil");
  Use("matches");
  SameAfterLoad("match");
  Close();
  EXPECT_TRUE(IsInBar("inv_litlamp")) << "it comes along without its glass";
  EXPECT_FALSE(HintRows().contains("clk_glass_lamp"));
  Restart();
  EXPECT_FALSE(HintRows().contains("clk_glass_lamp"));
}

TEST_F(HolderItems, TheTaskNoteClosesACloseUpAsThePlayerWould) {
  Start("level1", "use_matches", "advanced");
  Open("lamp");
  Use("matches");
  DialogTaskShow("through_thicket", "current_task");
  Play({"wait 3"});
  EXPECT_TRUE(IsInBar("inv_litlamp"));
}

// Its parts come from rooms further on, so they are put into the bar here.
TEST_F(HolderItems, AmuletOpensAtTheSecondAnimal) {
  Start("level1", "see_oldkidnapper", "advanced");
  for (std::string item : {"fisheramulet", "silveroctopus", "goldshark"}) InventoryItemAdd("inv_" + item);
  Open("fisheramulet");
  Calmly({"press obj_fisheramulet_use_goldshark"});
  Use("silveroctopus");
  EXPECT_FALSE(TakesPress("spr_fisheramulet_boatswaintoken")) << "one animal doesn't open it";
  Use("goldshark");
  Calmly({"press spr_fisheramulet_boatswaintoken"});
  EXPECT_EQ(Play({"items"}), "inv_boatswaintoken");
}

TEST_F(HolderItems, ChainTakesTheSnapHookFirst) {
  Start("level1", "use_carabiner", "advanced");
  for (std::string item : {"chain", "hook"}) InventoryItemAdd("inv_" + item);
  Open("chain");
  Use("hook", "carabiner");
  EXPECT_EQ(Play({"event use_hook2"}), "open");
  Use("carabiner");
  Use("hook");
  Close();
  EXPECT_TRUE(IsInBar("inv_hookonchain"));
}

TEST_F(HolderItems, PendantTakesEachStoneInItsOwnSetting) {
  Start("level1", "use_emerald", "advanced");
  for (std::string item : {"pendant", "emerald", "diamond", "ruby", "sapphire"}) InventoryItemAdd("inv_" + item);
  Open("pendant");
  Use("diamond", "emerald");
  EXPECT_EQ(Play({"event use_diamond2"}), "open");
  for (std::string stone : {"sapphire", "diamond", "emerald", "ruby"}) {
    EXPECT_FALSE(TakesPress("spr_pendant_queensymbol")) << stone << " is missing";
    Use(stone);
  }
  Calmly({"press spr_pendant_queensymbol"});
  EXPECT_TRUE(IsInBar("inv_queensymbol"));
}

const Solution bag_mg("win_bag_mg", Presses("obj_bag_mmg_", {"7", "9", "14", "20"}));
}  // namespace
