// What a row can say, in a small room of its own: things that are taken slowly, are one of several, or come back.
#include "levels/common/rooms/room_table.hpp"

#include "shared/chapter.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "tests/game.hpp"

namespace {
Act CloseCase() { co_await Wait(1); }

class Hut : public TableRoom {
 public:
  Hut()
      : TableRoom({.name = "hut",
                   .from = "shore",
                   .picks = {{.item = "tongs", .play = CloseCase, .room = {Erase("spr_hut_case")}},
                             {.item = "eye1", .counts_as = "eye"},
                             {.item = "eye2", .counts_as = "eye"},
                             {.item = "shard"}},
                   .uses = {{.item = "shard", .comes_back = "spr_hut_shard_back", .other_use = "use_shard2"}}}) {
    Create(Kind::obj, "rm_hut");
    double x = 0;
    for (auto thing : {"spr_hut_case", "spr_hut_tongs", "spr_hut_eye1", "spr_hut_eye2", "spr_hut_shard",
                       "spr_hut_shard_back", "obj_hut_use_shard"}) {
      Create(Kind::spr, thing, "rm_hut");
      Set(thing, {.pos_x = x += 100, .pos_y = 100, .res = "assets/shared/black"});
    }
    for (auto item : {"inv_tongs", "inv_eye", "inv_shard"}) {
      Create(Kind::spr, item);
      Set(item, {.res = "assets/shared/black"});
    }
    Set("inv_shard", {.drag = true, .event_dragdrop = "*Use('use_shard')"});
  }
};
const ModuleClass<Hut> hut("levels/hut/rm_hut/rm_hut");

const LevelModule level("hut", [](std::string_view parameter) {
  WidgetAdd(InterfaceWidget_Lock);
  WidgetAdd(InterfaceWidget_Inventory);
  LevelLoad({.level = "hut",
             .progress_type = "std",
             .start_room = "rm_hut",
             .room_names = {"rm_hut"},
             .progress = {{"get_tongs", "rm_hut"},
                          {"get_eye1", "rm_hut"},
                          {"get_eye2", "rm_hut"},
                          {"get_shard", "rm_hut"},
                          {"use_shard", "rm_hut"},
                          {"use_shard2", ""}}},
            parameter);
});

class RoomRows : public Game {};

TEST_F(RoomRows, TakeSlowlyCountTogetherAndGiveBack) {
  Start("hut");
  EXPECT_EQ(HintRows()["opn_hut"].use_place, "grm_shore_hut");
  Play({"press spr_hut_tongs", "wait 0.5"});
  EXPECT_EQ(Command("items"), "ok inv_tongs");  // it flies at once, and the rest follows
  EXPECT_EQ(Command("event get_tongs"), "ok open");
  EXPECT_TRUE(Exists("spr_hut_case"));
  Play({"wait 1"});
  EXPECT_EQ(Command("event get_tongs"), "ok done");
  EXPECT_FALSE(Exists("spr_hut_case"));

  Play({"press spr_hut_eye1", "wait 2", "press spr_hut_eye2", "wait 2", "press spr_hut_shard", "wait 2"});
  EXPECT_EQ(Command("items"), "ok inv_tongs inv_eye inv_shard");

  Play({"drag inv_shard obj_hut_use_shard", "wait 3"});
  EXPECT_EQ(Command("event use_shard"), "ok done");
  EXPECT_EQ(Command("items"), "ok inv_tongs inv_eye inv_shard");
  Restart();
  EXPECT_EQ(Command("items"), "ok inv_tongs inv_eye inv_shard");
  SetEventDone("use_shard2");
  Restart();
  EXPECT_EQ(Command("items"), "ok inv_tongs inv_eye");
}
}  // namespace
