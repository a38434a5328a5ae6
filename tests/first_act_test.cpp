// A whole evening's play in one go: from the title to the forest path, in every game mode, with the kitten and without.
// Afterwards every moment of it is loaded from its save, and must look as it did.
#include "shared/interface/inventory.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/progress.hpp"
#include "shared/zones.hpp"
#include "tests/game.hpp"

namespace {
struct Player {
  std::string mode;
  bool wants_kitten;
  friend void PrintTo(const Player& player, std::ostream* out) { *out << player.mode; }
};

class FirstAct : public Game, public testing::WithParamInterface<Player> {
 protected:
  void ComeAshore() {
    Start("");
    Play({"until get obj_int_dialog_video_skip.input = true 12", "press obj_int_dialog_video_skip",
          "until room = rm_menu 5", "wait 1", "press dialog_addprofile_button_center", "wait 1", "press menu_but_play",
          "wait 1.5", "press dialog_gamemode_" + GetParam().mode, "wait 1"});
    if (GetParam().mode == "custom")  // without a glimmer over the places that can be entered
      Play({"press dialog_gamemode_custom_sparkle_area_check", "wait 0.5", "press dialog_gamemode_custom_button_center",
            "wait 1"});
    Play({"press dialog_gamemode_button_center", "until room = rm_shore 5", "wait 1", "press obj_int_dialog_video_skip",
          "wait 1", "press 512 60", "wait 1", "press obj_shore_clk_oldkidnapper_pers", "wait 1",
          "press obj_int_dialog_video_skip", "wait 4"});
    for (int i = 0; i < 3; ++i) Play({"press 512 60", "wait 1"});  // a thought, and what is to be done now
    if (Get("int_tutorial_impl").visible) Play({"press obj_int_tutorial_buttons_right", "wait 1"});
    PointerLeave();  // or a gate that lay under the button is still lit
    LetTimePass(1);
  }

  // In a zone of the shore, or in the close-up of an item. Either may close by itself when all is done there.
  static bool IsIn(const std::string& place) {
    return place.starts_with("inv_") ? GetCurrentInv() == "deploy_" + place : GetCurrentSubRoom() == place;
  }
  void In(const std::string& place, const std::vector<std::string>& steps) {
    Open(place);
    for (auto& step : steps) {
      if (step.starts_with("drag inv_")) BringIntoView(step.substr(5, step.find(' ', 5) - 5));
      Play({step, "wait 7"});
      Remember(step, place);
    }
    if (IsIn(place))
      Play({place.starts_with("inv_") ? "press spr_int_deploy_inv_close" : "press subroom_input", "wait 2"});
  }
  static void BringIntoView(const std::string& item) {
    InventoryShowObject(item);
    LetTimePass(0.5);
  }
  void Open(const std::string& place) {
    bool is_item = place.starts_with("inv_");
    if (is_item) BringIntoView(place);
    Play({"press " + (is_item ? place : "gzz_shore_" + place.substr(3)), "wait 2"});
  }

  struct Moment {
    std::string step, place;
    Value root;
    Looks looks;
  };
  std::vector<Moment> moments_;

  static Looks LooksIn(const std::string& place) {
    LetTimePass(1);
    Looks looks = LooksOf({"rm_shore", place, place.starts_with("inv_") ? "deploy_" + place : ""});
    // An unwanted kitten slips away while one is elsewhere, and so with a load.
    if (!GetParam().wants_kitten)
      std::erase_if(looks, [](auto& look) {
        return look.first.find("_cat") != std::string::npos || look.first.ends_with("_pet");
      });
    return looks;
  }
  void Remember(const std::string& step, const std::string& place) {
    if (Get("obj_int_dialog_ho_impl").visible) return;  // a prize that isn't taken yet would be, after a load
    PointerLeave();
    std::string seen = IsIn(place) ? place : "";
    moments_.push_back({step, seen, Root(), LooksIn(seen)});
  }
  void LoadEveryMoment() {
    for (auto& moment : moments_) {
      Root() = moment.root;
      StoreRoot();
      AbortApplication();
      Start("level1", "", "");
      if (!moment.place.empty()) Open(moment.place);
      PointerLeave();
      EXPECT_EQ(Differences(moment.looks, LooksIn(moment.place)), "") << moment.step;
    }
  }
};

TEST_P(FirstAct, FromTheTitleToTheForestPath) {
  ComeAshore();
  In("zz_pelican", {"press spr_pelican_map", "press spr_pelican_tulippart", "press spr_pelican_collect"});
  In("zz_thicket", {"press spr_thicket_fishnet"});
  In("zz_boardeddoor", {"press spr_boardeddoor_lamp", "press spr_boardeddoor_travelersign1"});
  In("zz_grotto", {"press spr_grotto_rosepart"});
  In("zz_shipwreck", {"press spr_shipwreck_bag", "press spr_shipwreck_monsterhorn", "press obj_shipwreck_clk_box",
                      "drag inv_fishnet obj_shipwreck_use_fishnet"});
  In("zz_pelican", {"drag inv_fish obj_pelican_use_fish", "press spr_pelican_chamomilepart"});
  In("inv_bag",
     {"drag inv_rosepart obj_bag_use_parts", "drag inv_tulippart obj_bag_use_parts",
      "drag inv_chamomilepart obj_bag_use_parts", "press obj_bag_mmg_7", "press obj_bag_mmg_9", "press obj_bag_mmg_14",
      "press obj_bag_mmg_20", "press spr_bag_ho_obj_3", "press spr_bag_ho_obj_2", "press spr_bag_ho_obj_1",
      "press spr_bag_ho_obj_5", "press spr_bag_ho_obj_4", "press obj_int_dialog_ho_button"});
  In("zz_shipwreck", {"drag inv_furball obj_shipwreck_use_furball", "press spr_shipwreck_key",
                      std::string("press dialog_common_button_") + (GetParam().wants_kitten ? "left" : "right")});
  In("inv_bag", {"drag inv_key obj_bag_use_key", "press spr_bag_blackheart", "press spr_bag_matches"});
  In("zz_pelican",
     {"drag inv_blackheart obj_pelican_use_blackheart", "press spr_pelican_carabiner", "press spr_pelican_fuelflask"});
  In("inv_lamp", {"drag inv_fuelflask obj_lamp_use_fuelflask", "drag inv_matches obj_lamp_use_matches",
                  "press obj_lamp_clk_lamp", "press spr_lamp_litlamp"});
  In("zz_grotto", {"drag inv_litlamp obj_grotto_use_litlamp"});
  Play({"press 512 60", "wait 1", "press gho_shore_darkgrotto", "wait 2"});
  for (std::string thing :
       {"fish", "frog", "sink", "fawn", "month", "lion", "egg", "crown", "hippocampus", "snail", "flower", "bird"})
    Play({"press spr_darkgrotto_" + thing, "wait 1.2"});
  for (std::string sign : {"1", "2", "3", "4"})
    Play({"drag spr_darkgrotto_taskpanel_simbol" + sign + " obj_darkgrotto_use_simbols", "wait 3"});
  Play(
      {"press spr_darkgrotto_scythe", "wait 3", "press obj_int_dialog_ho_button", "until room = rm_shore 3", "wait 1"});
  In("zz_thicket", {"drag inv_scythe obj_thicket_use_scythe"});
  EXPECT_TRUE(IsEventDone("use_scythe"));
  EXPECT_TRUE(Get("grm_shore_foresthut").input);
  EXPECT_EQ(Command("missing"), "ok");
  LoadEveryMoment();
}

INSTANTIATE_TEST_SUITE_P(Players, FirstAct,
                         testing::Values(Player{"casual", true}, Player{"advanced", false}, Player{"hardcore", true},
                                         Player{"custom", false}),
                         [](auto& player) { return player.param.mode; });
}  // namespace
