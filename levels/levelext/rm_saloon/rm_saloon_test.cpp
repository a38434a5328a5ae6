// What the walk leaves out in the saloon: the cabinet's list over a break, and the fins that are counted.
#include "tests/game.hpp"

namespace {
using SaloonRoom = Game;

TEST_F(SaloonRoom, OffersThreeHiddenThingsAtATimeAndCountsThePrizeAsAFin) {
  const std::string FIND = "press spr_saloonkeepercabinet_ho_", CABINET = "press gzz_saloon_saloonkeepercabinet";
  Start("levelext", "win_saloonkeepercabinet", "advanced");
  Play({"wait 1", CABINET, "wait 2"});
  EXPECT_NE(Command(FIND + "fin"), "ok");
  Play({FIND + "ladle", "wait 2", FIND + "amulet", "wait 2"});
  Restart();
  Play({"wait 1", CABINET, "wait 2"});
  EXPECT_NE(Command(FIND + "spider"), "ok");
  for (auto thing : {"ship", "spider", "fin", "hook"}) Play({FIND + thing, "wait 2"});
  Play({"wait 2", "press 512 384", "wait 3"});
  EXPECT_EQ(Get("txt_inv_fin3_count").text, "2");
  Restart();
  EXPECT_EQ(Get("txt_inv_fin3_count").text, "2");
}

TEST_F(SaloonRoom, ListsTheRestAlsoWhenTheCabinetIsShutWhileItsPicturesCloseUp) {
  const std::string FIND = "press spr_saloonkeepercabinet_ho_", CABINET = "press gzz_saloon_saloonkeepercabinet";
  Start("levelext", "win_saloonkeepercabinet", "advanced");
  Play({"wait 1", CABINET, "wait 2", FIND + "amulet", "wait 2", FIND + "hook", "wait 0.7", FIND + "ladle", FIND + "fin",
        "press obj_int_frame_subroom_button_zz_saloonkeepercabinet", "wait 2", CABINET, "wait 2"});
  EXPECT_EQ(Get("spr_saloonkeepercabinet_ho_taskpanel_ship").pos_y, -70);  // on top
  EXPECT_EQ(Command(FIND + "spider"), "ok");
}
}  // namespace
