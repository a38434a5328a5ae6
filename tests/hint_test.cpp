// Whoever asks for help is shown the place that is meant. The walker asks before every move, in every chapter.
#include "levels/common/help/hints.hpp"
#include "platform/scene/object.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/lock.hpp"
#include "tests/player.hpp"

namespace {
// The hint's rings, by what they mean.
void CollectRings(const std::string& object, std::map<std::string, std::string>& rings) {
  for (std::string kind : {"anm_hint_", "anm_int_effects_ho_hint_"})
    if (object.starts_with(kind)) rings[object.substr(kind.size())] = object;
  for (auto& child : Children(object)) CollectRings(child, rings);
}

void ExpectRingIn(const std::string& meant, Point at) {
  Rect area = OwnArea(*Find(meant));
  bool has_area = area.w > 0;  // else it marks a point of what lies beneath it
  EXPECT_TRUE(!has_area || area.Contains(ScreenTransform(*Find(meant)).Inverse()(at)));
  auto in_scene = [](const std::string& object) { return IsBelow(object, "zv_level_internal"); };
  EXPECT_EQ(in_scene(ReachedObject(at)), in_scene(meant)) << "it lies unseen under " << ReachedObject(at);
}

class Hints : public Player {
 protected:
  void BeforeMove(const Move& move) override {
    std::string ask = "obj_int_button_hint_button";
    if (!TakesInput(ask) || IsMadeByTheHint(move)) return;
    SCOPED_TRACE("before `" + move.AsCommand() + "` in " + Here().room);
    ButtonHintReload(0);
    Play({"press " + ask, "wait 0.6"});
    if (InputIsLocked()) Play({"wait 1.2"});  // a long search scrolls there first
    std::map<std::string, std::string> rings;
    CollectRings("zv_application", rings);
    EXPECT_EQ(rings.empty(), TakesInput(STAY)) << "there is no help";
    for (auto& [meant, ring] : rings) {
      SCOPED_TRACE("the ring of " + meant);
      ExpectRingIn(meant, PositionOnField(ring));
      Delete(ring);
    }
    DeleteHintFx();
    if (TakesInput(STAY)) Play({"press " + STAY, "wait 0.5"});
  }

 private:
  const std::string STAY = "obj_int_dialog_hint_stay";

  // It closes what lies over the room, and scrolls a long search.
  static bool IsMadeByTheHint(const Move& move) {
    return move.object == CLOSE_UP_CLOSE_BUTTON || move.object.starts_with(ZONE_CLOSE_BUTTON) ||
           move.object.find("_arrow_") != std::string::npos;
  }
};

TEST_F(Hints, PointIntoWhatTheyMean) {
  for (auto& [level, room] : CHAPTERS) {
    Begin(level, "", {.mode = "casual", .thorough = false});
    while (DoNextTask()) continue;
  }
}
}  // namespace
