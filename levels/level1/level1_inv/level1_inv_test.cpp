// Plays the items that hold others. After every step the game is closed and started again, and must look the same.
#include "levels/common/help/hints.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/progress.hpp"
#include "tests/game.hpp"

namespace {
class HolderItems : public Game {
 protected:
  void Open(const std::string& item) {
    Bring(item);
    Play({"press inv_" + item, "wait 1.2"});
  }
  void Bring(const std::string& item) {
    InventoryShowObject("inv_" + item);
    Play({"wait 0.5"});
  }
  void Use(const std::string& item, const std::string& place) {
    Bring(item);
    Play({"drag inv_" + item + " " + place, "wait 5"});
  }
  void SameAfterLoad(const std::string& item, const std::string& step) {
    Game::SameAfterLoad({"deploy_inv_" + item, "inv_" + item, "obj_bag_ho_taskpanel"}, step, [&] {
      if (Exists("inv_" + item)) Open(item);
    });
  }
};

TEST_F(HolderItems, SatchelGivesAllItHolds) {
  Start("level1", "use_rosepart", "advanced");
  Open("bag");
  for (std::string petal : {"chamomilepart", "rosepart", "tulippart"}) {
    Use(petal, "obj_bag_use_parts");
    SameAfterLoad("bag", petal);
  }
  for (std::string circle : {"7", "9", "14", "20"}) {
    Play({"press obj_bag_mmg_" + circle, "wait 6"});
    SameAfterLoad("bag", "circle " + circle);
  }
  EXPECT_EQ(Play({"event win_bag_mg"}), "done");
  EXPECT_NE(Command("press spr_bag_ho_obj_4").substr(0, 2), "ok") << "its row is out of view";
  for (std::string thing : {"3", "2", "1", "5", "4"}) {
    Play({"press spr_bag_ho_obj_" + thing, "wait 3"});
    if (thing != "4") SameAfterLoad("bag", "thing " + thing);
  }
  Play({"press obj_int_dialog_ho_button", "wait 3"});
  EXPECT_NE(Play({"items"}).find("inv_furball"), std::string::npos);
  SameAfterLoad("bag", "prize");
}

TEST_F(HolderItems, PocketEmptiesTheSatchel) {
  Start("level1", "use_key", "advanced");
  Open("bag");
  Use("key", "obj_bag_use_key");
  SameAfterLoad("bag", "key");
  Play({"press spr_bag_blackheart", "wait 2"});
  SameAfterLoad("bag", "heart");
  Play({"press spr_int_deploy_inv_close", "wait 2"});
  std::string items = Play({"items"});
  EXPECT_NE(items.find("inv_matches"), std::string::npos) << "what is left comes along";
  EXPECT_EQ(items.find("inv_bag"), std::string::npos);
}

TEST_F(HolderItems, BoardCanBeStartedAgainAndSkipped) {
  Start("level1", "win_bag_mg", "advanced");
  Open("bag");
  Play({"press obj_bag_mmg_6", "wait 5", "press obj_bag_mmg_3", "wait 3", "press obj_bag_mmg_17", "wait 6"});
  EXPECT_EQ(Play({"root progress.std.win_bag_mg.state"}), "2") << "the dead end";
  EXPECT_NE(Command("press obj_bag_mmg_5").substr(0, 2), "ok");
  Play({"press obj_int_button_reset_impl", "wait 1"});
  EXPECT_EQ(Play({"root progress.std.win_bag_mg.state"}), "1");
  for (std::string circle : {"7", "9", "14", "19"}) Play({"press obj_bag_mmg_" + circle, "wait 6"});
  EXPECT_EQ(Play({"event win_bag_mg"}), "started") << "the circle beside the goal";
  for (int nowhere : {99, 20}) {
    EventRecord("win_bag_mg")["state"] = nowhere;
    Restart();
    Open("bag");
    EXPECT_EQ(Play({"root progress.std.win_bag_mg.state"}), "1");
  }
  Play({"wait 120", "press obj_int_button_skip_button", "wait 6"});
  EXPECT_EQ(Play({"event win_bag_mg"}), "done");
}

TEST_F(HolderItems, LampIsLit) {
  Start("level1", "use_fuelflask", "advanced");
  Open("lamp");
  Use("matches", "obj_lamp_use_fuelflask");
  EXPECT_EQ(Play({"event use_matches"}), "open") << "there is no oil in it";
  Use("fuelflask", "obj_lamp_use_fuelflask");
  SameAfterLoad("lamp", "oil");
  Use("matches", "obj_lamp_use_matches");
  SameAfterLoad("lamp", "match");
  Play({"press spr_int_deploy_inv_close", "wait 2"});
  EXPECT_NE(Play({"items"}).find("inv_litlamp"), std::string::npos) << "it comes along without its glass";
  EXPECT_FALSE(HintRows().contains("clk_glass_lamp"));
  Restart();
  EXPECT_FALSE(HintRows().contains("clk_glass_lamp"));
}

TEST_F(HolderItems, TheTaskNoteClosesACloseUpAsThePlayerWould) {
  Start("level1", "use_matches", "advanced");
  Open("lamp");
  Use("matches", "obj_lamp_use_matches");
  DialogTaskShow("through_thicket", "current_task");
  EXPECT_NE(Play({"wait 3", "items"}).find("inv_litlamp"), std::string::npos);
}

// Its parts come from rooms further on, so they are put into the bar here.
TEST_F(HolderItems, AmuletOpensAtTheSecondAnimal) {
  Start("level1", "see_oldkidnapper", "advanced");
  for (std::string item : {"fisheramulet", "silveroctopus", "goldshark"}) InventoryItemAdd("inv_" + item);
  Open("fisheramulet");
  Play({"press obj_fisheramulet_use_goldshark", "wait 1"});
  Use("silveroctopus", "obj_fisheramulet_use_silveroctopus");
  EXPECT_NE(Command("press spr_fisheramulet_boatswaintoken").substr(0, 2), "ok") << "one animal doesn't open it";
  Use("goldshark", "obj_fisheramulet_use_goldshark");
  Play({"press spr_fisheramulet_boatswaintoken", "wait 3"});
  EXPECT_EQ(Play({"items"}), "inv_boatswaintoken");
}

TEST_F(HolderItems, ChainTakesTheSnapHookFirst) {
  Start("level1", "use_carabiner", "advanced");
  for (std::string item : {"chain", "hook"}) InventoryItemAdd("inv_" + item);
  Open("chain");
  Use("hook", "obj_chain_use_carabiner");
  EXPECT_EQ(Play({"event use_hook2"}), "open");
  Use("carabiner", "obj_chain_use_carabiner");
  Use("hook", "obj_chain_use_hook");
  Play({"press spr_int_deploy_inv_close", "wait 2"});
  EXPECT_NE(Play({"items"}).find("inv_hookonchain"), std::string::npos);
}

TEST_F(HolderItems, PendantTakesEachStoneInItsOwnSetting) {
  Start("level1", "use_emerald", "advanced");
  for (std::string item : {"pendant", "emerald", "diamond", "ruby", "sapphire"}) InventoryItemAdd("inv_" + item);
  Open("pendant");
  Use("diamond", "obj_pendant_use_emerald");
  EXPECT_EQ(Play({"event use_diamond2"}), "open");
  for (std::string stone : {"sapphire", "diamond", "emerald", "ruby"}) {
    EXPECT_NE(Command("press spr_pendant_queensymbol").substr(0, 2), "ok") << stone << " is missing";
    Use(stone, "obj_pendant_use_" + stone);
  }
  Play({"press spr_pendant_queensymbol", "wait 3"});
  EXPECT_NE(Play({"items"}).find("inv_queensymbol"), std::string::npos);
}
}  // namespace
