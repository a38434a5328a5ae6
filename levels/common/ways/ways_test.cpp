// Ways between rooms, as a player with a mouse and one with a finger find them.
#include "levels/common/chapters.hpp"
#include "shared/chapter.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "tests/game.hpp"

namespace {
class Ways : public Game {
 protected:
  static constexpr const char *WAY = "grm_foresthut_shore", *GLOW = "grm_foresthut_shore_focus";
  static bool Pulses() {
    double least = 1, most = 0;
    for (int glances = 0; glances < 50; ++glances, LetTimePass(0.1)) {
      least = std::min(least, Get(GLOW).alp);
      most = std::max(most, Get(GLOW).alp);
    }
    return least < 0.1 && most > 0.9;
  }
};

TEST_F(Ways, AnOpenOneAnswersThePointerAndPulsesOn) {
  for (bool finger : {false, true}) {
    if (finger) Configure("platform", "ios");
    StartAnew("level1", "get_oilcan");
    EXPECT_TRUE(Pulses());
    Play({std::string("hover ") + WAY, "wait 1"});
    EXPECT_EQ(Get("txt_int_popup").text == "pop_shore", !finger);
    EXPECT_EQ(Pulses(), finger);
    PointerLeave();
    EXPECT_TRUE(Pulses());
  }
}

TEST_F(Ways, AnArrowThatNoButtonCoversLeadsOutOfSearchAndPuzzle) {
  struct Scene {
    std::string won, gate, way_out;
  };
  for (auto& [won, gate, way_out] :
       {Scene{"win_ofcaptain", "gho_redbeardhouse_ofcaptain", "grm_ofcaptain_redbeardhouse"},
        Scene{"win_ofwatch", "gmg_saloon_ofwatch", "grm_ofwatch_saloon"},
        Scene{"win_ofroom", "gho_coast_ofroom", "grm_ofroom_coast"}}) {
    StartAnew("levelext", won);
    Play({"wait 3", "press " + gate, "wait 4"});
    std::string reached = ReachedObject(PositionOnField(way_out + "_out"));
    EXPECT_TRUE(reached.starts_with(way_out) && Get(reached).event_mdown) << reached;
  }
}

TEST_F(Ways, NoArrowStandsOverACutScene) {
  const std::string ARROW = "grm_alessandraschamber_firstfloor_arrow";
  StartAnew("level2", "see_underglass");
  Play({"wait 2"});
  EXPECT_EQ(Get(ARROW).alp, 0);
  Play({"press obj_int_dialog_video_skip", "wait 2"});
  EXPECT_EQ(Get(ARROW).alp, 1);
}

// Everything below the object, from back to front.
void List(const std::string& object, std::vector<std::string>& found) {
  found.push_back(object);
  for (auto& child : Children(object)) List(child, found);
}

double BottomOf(const std::string& object, const std::string& room) {
  auto now = Get(object);
  Point bottom{0, now.inputrect_init ? now.inputrect_y + now.inputrect_h : DrawSize(object).h / 2};
  return PositionIn(object, bottom, room).y;
}

TEST_F(Ways, TheLowerEdgeLeadsBackOnlyWhereNothingElseIsPressed) {
  int edges = 0;
  for (auto& [level, first_room] : CHAPTERS) {
    Start(level);
    for (auto& room : GetChapter().room_names) {
      std::vector<std::string> objects;
      List(room, objects);
      auto light = std::ranges::find_if(objects, [](auto& object) { return Get(object).res.ends_with("lower_edge"); });
      if (light == objects.end()) continue;
      ++edges;
      auto way = light - 1;
      double top = Get(*way).inputrect_y;
      for (auto behind = objects.begin(); behind != way; ++behind)
        EXPECT_FALSE(Get(*behind).event_mdown && BottomOf(*behind, room) > top) << room << ": " << *behind;
      if (std::string arrow = *way + "_arrow"; GetObjectPrefix(room) == "rm" && Exists(arrow)) {
        GotoRoom(room);
        LetTimePass(1);
        Set("zv_interface", {.input = false});  // where a film begins
        Set(Parent(*way), {.visible = true});   // before the first scene it isn't
        if (!TakesInput(*way)) continue;
        EXPECT_EQ(ReachedObject(PositionOnField(arrow)), arrow);
        EXPECT_TRUE(Get(arrow).event_mdown);
        EXPECT_EQ(Get(arrow).visible, Get(*way).visible);
        Set(arrow, {.input = false});
        Point at = PositionOnField(arrow);
        for (double x : {-43, -20, 0, 20, 43})
          for (double y : {-15, 0, 27})
            EXPECT_EQ(ReachedObject({at.x + x, at.y + y}), *way) << "one would press that, and be led away";
      }
    }
  }
  EXPECT_GT(edges, 0);
}
}  // namespace
