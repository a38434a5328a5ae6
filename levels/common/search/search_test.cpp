// What searches can be beyond what the story's show, in a small scene and a zone of their own.
#include "levels/common/chapter_start.hpp"
#include "levels/common/search/mini_search.hpp"
#include "levels/common/search/search_scene.hpp"
#include "shared/progress.hpp"
#include "tests/presses.hpp"
#include "tests/squares.hpp"

namespace {
// A cup lies open. A key opens the box with the ring; a crack in the mirror gives an eye; the crown comes last.
class Loft : public SearchScene {
 public:
  Loft() {
    Lay("ho_loft", {"spr_loft_cup", "spr_loft_key", "spr_loft_box", "spr_loft_ring", "spr_loft_crown", "spr_loft_dust",
                    "spr_loft_cloth", "gzz_loft_mirror", "grm_loft_stairs"});
    Lay("zz_mirror", {"spr_mirror_crack", "spr_mirror_eye"});
    for (auto apart : {"obj_loft_taskpanel", "spr_loft_win"}) Create(Kind::spr, apart);
  }
  int completions = 0;

 private:
  SearchTable Table() override {
    return {.room = "stairs",
            .pictures = Pictures::later,
            .tasks = {{.name = "cup", .found = {Erase("spr_loft_dust")}},
                      {.name = "ring",
                       .marked = true,
                       .hint = {{"spr_loft_key", "spr_loft_box"}},
                       .unmarked = {Erase("spr_loft_key", "spr_loft_box")}},
                      {.name = "eye",
                       .objects = {"spr_mirror_eye"},
                       .pressed = false,
                       .hint = {{"gzz_loft_mirror"}, {"spr_mirror_crack"}}},
                      {.name = "crown", .after = 3}},
            .rows = {Zone{.name = "mirror"}}};
  }
  void BindPieces() override {
    Carried("spr_loft_key", "spr_loft_box", [this] { UnmarkTask("ring"); });
    Carried("spr_loft_cloth", "spr_mirror_crack", [] {});
    Set("spr_mirror_crack", {.event_mdown = [this] { HoTaskFind("eye"); }});
  }
  void Restore() override {
    if (FindsMade() == 3) ShowPictures();
  }
  void Found(const Find&) override { Restore(); }
  void HoComplete() override { ++completions; }
};
const ModuleClass<Loft> loft("levels/house/ho_loft/ho_loft");

class Stairs : public TableRoom {
 public:
  Stairs() {
    Lay("rm_stairs", {"gho_stairs_loft", "gzz_stairs_trunk", "spr_stairs_trunk"});
    Lay("zz_trunk", {"obj_trunk_clk_lid", "spr_trunk_a", "spr_trunk_b", "spr_trunk_c", "spr_trunk_d"});
    Create(Kind::spr, "spr_trunk_win");
  }
  RoomTable Table() override {
    SearchRow search{.needs = {"clk_trunk_lid"},
                     .list_at = {-400, -100},
                     .tasks = {{"a"}, {"b"}, {"c"}, {.name = "d", .after = 2}},
                     .room = {Erase("spr_stairs_trunk")}};
    return {.rows = {Zone{.name = "trunk", .rows = {ClickRow{"lid"}, search}}}};
  }
};
const ModuleClass<Stairs> stairs("levels/house/rm_stairs/rm_stairs");

const LevelModule level("house", [](std::string_view parameter) {
  std::vector<ProgressRow> story;
  for (auto event : {"opn_stairs", "clk_trunk_lid", "win_trunk", "opn_loft", "win_loft"})
    story.push_back({event, "rm_stairs"});
  StartChapter({"house", "std", "rm_stairs", {"rm_stairs", "ho_loft"}, story}, parameter);
});

class Searching : public Game {
 protected:
  void Press(std::vector<std::string> objects) {
    for (auto& object : objects) Calmly({"press " + object});
  }
  static bool CanPress(const std::string& object) { return Command("hover " + object) == "ok"; }
  static std::string Hinted() { return TaskPanelGetHoHint().value().spots.at(0).object; }
  static Value& Achievements() { return Root()["achievements"]; }
};

TEST_F(Searching, ASceneOffersEachThingInItsTurnAlsoAfterALoad) {
  auto same_after_load = [&](auto step) { SameAfterLoad({"ho_loft", "obj_loft_taskpanel"}, step); };
  Start("house", "", "advanced");
  Press({"gho_stairs_loft", "spr_loft_cup"});
  EXPECT_FALSE(CanPress("spr_loft_ring") || CanPress("spr_loft_crown") || Exists("spr_loft_dust"));
  std::string marked = Get("txt_int_taskpanel_task_2").param1;
  Press({"spr_loft_key"});
  EXPECT_EQ(DraggedObject(), "") << "the button up lets it go";
  Calmly({"drag spr_loft_key spr_loft_box"});
  same_after_load("the box is open");
  EXPECT_NE(Get("txt_int_taskpanel_task_2").param1, marked);

  Press({"spr_loft_ring"});
  EXPECT_EQ(Hinted(), "gzz_loft_mirror");
  Calmly({"drag spr_loft_cloth gzz_loft_mirror"});
  EXPECT_EQ(Hinted(), "spr_mirror_crack");
  Press({"spr_mirror_eye"});
  EXPECT_EQ(Parent("obj_loft_taskpanel"), "") << "a press doesn't find the eye";
  Press({"spr_mirror_crack", "spr_mirror_crack", "obj_int_frame_subroom_button_zz_mirror"});
  same_after_load("only the crown is left");
  EXPECT_EQ(Parent("obj_loft_taskpanel"), "spr_int_taskpanel");

  Press({"spr_loft_crown", "obj_int_dialog_ho_button"});
  EXPECT_EQ(Play({"room"}), "rm_stairs");
  EXPECT_EQ(FindModule<Loft>("ho_loft")->completions, 1);
  EXPECT_EQ(Achievements()["count"]["win_ho"], 1);
}

TEST_F(Searching, AZoneIsSearchedSlowlyWithABreakAndUsedUp) {
  Start("house", "", "advanced");
  Press({"gzz_stairs_trunk", "spr_trunk_a"});
  EXPECT_TRUE(Exists("spr_trunk_a")) << "the lid is shut";
  Press({"obj_trunk_clk_lid", "spr_trunk_a"});
  Restart();
  Press({"gzz_stairs_trunk", "spr_trunk_b", "spr_trunk_c", "spr_trunk_d"});
  EXPECT_FALSE(Achievements()["ho_three_obj_three"]["done"].Bool()) << "the three last finds were anything but quick";
  Press({"obj_int_dialog_ho_button"});
  EXPECT_EQ(Play({"zones"}), "");
  EXPECT_FALSE(Exists("gzz_stairs_trunk") || Exists("spr_stairs_trunk"));
  EXPECT_EQ(Achievements()["count"]["win_ho"], 1);
}

TEST_F(Searching, OnlyDistinctFindsOfItsOwnThatItHadOfferedAreKept) {
  auto find = [](std::string task, std::string object = "") {
    return Value{{"task", task}, {"object", Or(object, "spr_trunk_" + task)}};
  };
  const struct {
    Value saved;
    Value::List kept;
  } CASES[] = {
      {"all", {}},
      {Value::List{find("a", "zv_level"), 7, find("b"), find("e")}, {find("b")}},
      {Value::List{find("a"), find("a"), find("c", "spr_trunk_b")}, {find("a")}},
      {Value::List{find("a"), 7, find("d")}, {find("a")}},  // which isn't offered yet
      {Value::List{find("a"), find("b"), find("c"), find("d")}, {find("a"), find("b"), find("c")}},
  };
  for (auto& [saved, kept] : CASES) {
    Start("house", "win_trunk", "advanced");
    EventRecord("win_trunk") = {{"start", 1}, {"found", saved}};
    Restart();
    Press({"gzz_stairs_trunk"});
    EXPECT_EQ(EventRecord("win_trunk")["found"], Value(kept));
    for (std::string task : {"a", "b", "c", "d"})
      if (!std::ranges::count(kept, find(task))) Press({"spr_trunk_" + task});
    EXPECT_TRUE(IsEventDone("win_trunk"));
  }
}
}  // namespace
