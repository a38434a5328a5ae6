// A whole evening's play: from the title to the forest path, by hand, in one go.
#include "levels/common/progress.hpp"
#include "shared/interface/inventory.hpp"
#include "tests/game.hpp"

namespace {
class FirstAct : public Game {
 protected:
  // Four presses: skip, create, play, start.
  void ComeAshore() {
    Start("");
    Play({"until exists obj_int_dialog_video_skip = true 12", "until get obj_int_dialog_video_skip.input = true 12", "press obj_int_dialog_video_skip",
          "until room = rm_menu 5", "wait 1", "press dialog_addprofile_button_center", "wait 1", "press menu_but_play", "wait 1.5",
          "press dialog_gamemode_button_center", "until room = rm_shore 5"});
  }

  // In a zone of the shore; the zone closes by itself when nothing is left to do there.
  void In(const std::string& zone, const std::vector<std::string>& steps) {
    Play({"press gzz_shore_" + zone, "wait 1.2"});
    for (auto& step : steps) Play({step, "wait 8"});
    if (Play({"zones"}) == "zz_" + zone) Play({"press subroom_input", "wait 1"});
  }
  std::string Drag(const std::string& item, const std::string& place) {
    InventoryShowObject("inv_" + item);
    LetTimePass(1);
    return "drag inv_" + item + " " + place;
  }
  void Open(const std::string& item) {
    InventoryShowObject("inv_" + item);
    Play({"wait 1", "press inv_" + item, "wait 1.5"});
  }
  void Use(const std::string& item, const std::string& place) { Play({Drag(item, place), "wait 8"}); }
};

TEST_F(FirstAct, FromTheTitleToTheForestPath) {
  ComeAshore();
  Root()["see_tutorial"]["state"]["no"] = -1;  // no tips in between
  Play({"wait 1", "press obj_int_dialog_video_skip", "wait 1", "press 512 60", "wait 1", "press obj_shore_clk_oldkidnapper_pers", "wait 1",
        "press obj_int_dialog_video_skip", "wait 4", "press 512 60", "wait 1", "press 512 384", "wait 1", "press 512 384", "wait 1"});
  EXPECT_TRUE(IsEventDone("see_oldkidnapper"));
  In("pelican", {"press spr_pelican_map", "press spr_pelican_tulippart", "press spr_pelican_collect"});
  In("thicket", {"press spr_thicket_fishnet"});
  In("boardeddoor", {"press spr_boardeddoor_lamp", "press spr_boardeddoor_travelersign1"});
  In("grotto", {"press spr_grotto_rosepart"});
  In("shipwreck", {"press spr_shipwreck_bag", "press spr_shipwreck_monsterhorn", "press obj_shipwreck_clk_box"});
  In("shipwreck", {Drag("fishnet", "obj_shipwreck_use_fishnet")});
  In("pelican", {Drag("fish", "obj_pelican_use_fish"), "press spr_pelican_chamomilepart"});
  Open("bag");
  for (std::string petal : {"rosepart", "tulippart", "chamomilepart"}) Use(petal, "obj_bag_use_parts");
  for (std::string circle : {"7", "9", "14", "20"}) Play({"press obj_bag_mmg_" + circle, "wait 8"});
  for (std::string thing : {"3", "2", "1", "5", "4"}) Play({"press spr_bag_ho_obj_" + thing, "wait 3"});
  Play({"press obj_int_dialog_ho_button", "wait 3"});
  if (!Command("items").empty() && Get("deploy_inv_bag").visible) Command("press spr_int_deploy_inv_close"), LetTimePass(2);
  In("shipwreck", {Drag("furball", "obj_shipwreck_use_furball"), "press spr_shipwreck_key", "press dialog_common_button_left"});
  Open("bag");
  Use("key", "obj_bag_use_key");
  Play({"press spr_bag_blackheart", "wait 2", "press spr_int_deploy_inv_close", "wait 2"});
  In("pelican", {Drag("blackheart", "obj_pelican_use_blackheart"), "press spr_pelican_carabiner", "press spr_pelican_fuelflask"});
  Open("lamp");
  Use("fuelflask", "obj_lamp_use_fuelflask");
  Use("matches", "obj_lamp_use_matches");
  EXPECT_TRUE(IsEventDone("use_matches"));
}
}  // namespace
