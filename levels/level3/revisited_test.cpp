// The castle's old rooms, once it burns.
#include "levels/level3/castle_rooms.hpp"
#include "shared/progress.hpp"
#include "tests/presses.hpp"

namespace {
class Revisited : public Game {};

TEST_F(Revisited, BurnFromTheVoyageOn) {
  for (std::string from : {"get_skull", "get_fang"}) {
    StartAnew("level3", from, "advanced");
    for (std::string room : CASTLE_ROOMS) {
      Calmly({"press obj_int_button_map_button", "press obj_map_screen_3_" + room + "_marker"});
      EXPECT_EQ(Get("obj_" + room + "_ablaze").visible, from == "get_fang") << room;
    }
  }
  Calmly({"press gzz_secretdungeon3_blooddemon3", "press spr_blooddemon3_collect"});
  EXPECT_TRUE(IsEventDone("get_collect2_obj_15")) << "the fire lies beneath what can be taken";
}
}  // namespace
