// Both search lists in a level of their own: things to find in a scene, and in a zone.
#include "platform/screen/touch_zoom.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/interface/widget.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"
#include "tests/game.hpp"

namespace {
const LevelModule level("lists", [](std::string_view) {
  WidgetsAdd({{InterfaceWidget_TaskPanel, 12}, {InterfaceWidget_TaskMiniPanel, 11}});
  Create(Kind::obj, "ho_attic");
  for (std::string thing : {"spr_cup", "spr_candle1", "spr_candle2"}) Create(Kind::spr, thing, "ho_attic");
  GotoRoom("ho_attic");
});

class Lists : public Game {
 protected:
  void SetUp() override {
    Game::SetUp();
    Start("lists", "", "");
  }
  std::vector<TaskRow> Rows() {
    // Both candles share one hint group, so they are pointed at together. The cup has a group for
    // each place: in the scene the one for zz_chest is passed over and the second is used.
    return {{.name = "candle", .count = 2, .hint = {{.objects = {"spr_candle1", "spr_candle2"}}}},
            {.name = "cup", .hint = {{.objects = {"spr_cup"}, .subroom = "zz_chest"}, {.objects = {"spr_cup"}}}}};
  }
  std::string Text(int row) { return Get("txt_int_taskpanel_task_" + std::to_string(row)).text; }
  bool Struck(int row) { return Get("spr_taskpanel_task_line_" + std::to_string(row)).visible; }

  int told_ = 0;
  Subscription won_{"Event_DialogHo_Show", [this](const Value&) { ++told_; }, Subscription::Of::program};
};

// The finds overlap on purpose. The candle is taken at 0.5 and gone at 1.5, the cup is taken at
// 0.8 and gone at 1.8. The checks at 1.7 and 1.9 fall on either side of the cup's end, so the
// event must wait for the later fade.
TEST_F(Lists, CountsFindsAndEndsOnce) {
  auto rows = Rows();
  rows[0].count = 1;
  TaskPanelShow(rows);
  EXPECT_EQ(Text(1), "str_int_taskpanel_pattern") << "one candle is left";
  EXPECT_FALSE(Struck(1));
  LetTimePass(0.5);
  EXPECT_EQ(Get("int_taskpanel_impl").pos_y, 693);

  TaskPanelTaskComplete("attic", "kettle", "spr_cup");
  EXPECT_TRUE(Exists("spr_cup")) << "nobody looks for a kettle";
  TaskPanelTaskComplete("attic", "candle", "spr_candle2");
  TaskPanelTaskComplete("attic", "candle", "spr_candle1");
  // An accepted find moves to the top widget at once, so the old parent proves that this one was
  // refused.
  EXPECT_EQ(Parent("spr_candle1"), "ho_attic") << "nobody looks for a third candle";
  LetTimePass(0.3);
  TaskPanelTaskComplete("attic", "cup", "spr_cup");
  LetTimePass(0.9);
  EXPECT_TRUE(Struck(1));
  EXPECT_EQ(told_, 0) << "the cup is still to be seen";
  LetTimePass(0.2);
  EXPECT_EQ(told_, 1);
  EXPECT_TRUE(Struck(2));
  EXPECT_TRUE(Children("int_top").empty());
}

TEST_F(Lists, AFindFadesWhereItWasSeenAndAsLarge) {
  Set("spr_cup", {.pos_x = 300, .pos_y = 100});
  TaskPanelShow(Rows());
  ZoomAt({0, 0}, 2);
  TaskPanelTaskComplete("attic", "cup", "spr_cup");
  // Well before 0.5, when the thing starts to fade, so it still exists and can be measured.
  LetTimePass(0.1);
  const Properties& cup = Get("spr_cup");
  // At a zoom of 2 about the corner, 300, 100 is seen at 600, 200. The find has left the zoomed
  // scene, so its own place and scale must now carry the factor.
  EXPECT_EQ((Rect{cup.pos_x, cup.pos_y, cup.scale_x, cup.scale_y}), (Rect{600, 200, 2, 2}));
}

TEST_F(Lists, HintsPointAtWhatCanBePressed) {
  auto objects = [](const std::optional<HoHint>& hint) {
    std::vector<std::string> names;
    if (hint)
      for (auto& spot : hint->spots) names.push_back(spot.object);
    return names;
  };
  using Names = std::vector<std::string>;
  // With one candle out of reach only the cup is left to choose, which makes the random pick
  // certain.
  Set("spr_candle1", {.input = false});
  TaskPanelShow(Rows());
  EXPECT_EQ(objects(TaskPanelGetHoHint()), Names{"spr_cup"}) << "half a pair is no hint in a scene";
  TaskPanelTaskComplete("attic", "cup", "spr_cup");
  // No wait is needed here, because the cup's count falls to 0 as its fade begins.
  EXPECT_FALSE(TaskPanelGetHoHint());
  TaskPanelHide();

  // In a zone the half that can be pressed will do; when nothing can, the way out.
  Create(Kind::obj, "obj_int_frame_subroom_button_zz_chest", "ho_attic");
  Create(Kind::spr, "zz_chest");
  GotoSubRoom("zz_chest");
  LetTimePass(1);
  TaskMiniPanelShow({{.name = "candle", .hint = {{.objects = {"spr_candle1", "spr_candle2"}, .subroom = "zz_chest"}}}},
                    "zz_chest", {});
  EXPECT_EQ(objects(TaskMiniPanelGetHoHint()), Names{"spr_candle2"});
  // Now neither candle can be pressed, so the row gives no choice and the zone's close button
  // takes over.
  Set("spr_candle2", {.input = false});
  EXPECT_EQ(objects(TaskMiniPanelGetHoHint()), Names{"obj_int_frame_subroom_button_zz_chest"});
}
}  // namespace
