// The dark grotto, where the fishermen hid their tools: every three things free a sign, four signs open the door.
#include <algorithm>
#include <array>

#include "levels/common/help/texts.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a search in two stages: three found things lift a lid, the sign beneath it can then be
// carried to the door, and the fourth sign placed opens the door and frees the scythe. Progress
// lies in the finds and the "used" flags. FreeSign and ShowPlacedSigns turn them into the look of
// the room, both after a load and at the end of the animations, so a loaded room matches a played
// one.
constexpr int SIGNS = 4;
// The lids of the list, each over a sign, with the things that open them.
const std::array<std::array<std::string, 3>, SIGNS> LIDS = {{
    {"fawn", "sink", "frog"},
    {"fish", "crown", "hippocampus"},
    {"month", "lion", "egg"},
    {"snail", "flower", "bird"},
}};

const std::string DOOR = "spr_darkgrotto_door", DOOR_AREA = "obj_darkgrotto_use_simbols",
                  OPENING = "anm_darkgrotto_door_open";
std::string Sign(int i) { return "spr_darkgrotto_taskpanel_simbol" + std::to_string(i + 1); }
std::string SignOnDoor(int i) { return "spr_darkgrotto_simbol" + std::to_string(i + 1); }
std::string SignPlace(int i) { return "obj_darkgrotto_use_simbol" + std::to_string(i + 1); }
std::string Lid(int i) { return "spr_darkgrotto_panel" + std::to_string(i + 1); }
std::string Latch(int i) { return "spr_darkgrotto_box" + std::to_string(i + 1); }
std::string Shape(const std::string& thing) { return "spr_darkgrotto_taskpanel_" + thing; }

class DarkGrotto : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks{{.name = "scythe"}};
    for (int i = 0; i < SIGNS; ++i) {
      // The scythe went in first, so index 0 gathers four pairs of a sign and its place on the
      // door, while the twelve things follow it.
      tasks[0].hint.push_back({Sign(i), SignPlace(i)});
      for (auto& thing : LIDS[i]) tasks.push_back({.name = thing});
    }
    return {.room = "shore",
            .reward = "scythe",
            .ambience = {"shore_env", "waterfall_tin_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.Open = Tip("tutorial_page_6")}}};
  }

  SavedFields Fields() const override { return {Flags("used", SIGNS)}; }

  void BindPieces() override {
    Set(DOOR_AREA, {.event_mdown = [] { KnockAtDoor(); }});
    // All four signs share the whole door area as their target, so they can be placed in any
    // order.
    for (int i = 0; i < SIGNS; ++i) Carried(Sign(i), DOOR_AREA, [this, i] { PlaceSign(i); });
  }

  bool LidIsFree(int i) const {
    return std::ranges::all_of(LIDS[i], [&](auto& thing) { return IsFound(thing); });
  }
  int SignsPlaced() const { return CountTrue(Saved("used")); }

  void Restore() override {
    for (int i = 0; i < SIGNS; ++i) {
      for (auto& thing : LIDS[i])
        if (IsFound(thing)) Delete(Shape(thing));
      if (LidIsFree(i)) FreeSign(i);
    }
    // This has to come last: FreeSign enables the sign under every open lid, and only then are the
    // used ones deleted. The other way round, it would address deleted objects.
    ShowPlacedSigns();
  }

  static void FreeSign(int i) {
    Delete(Lid(i));
    Set({Sign(i), SignPlace(i)}, {.input = true});
  }

  void ShowPlacedSigns() {
    for (int i = 0; i < SIGNS; ++i) {
      if (!Saved("used").At(i).Bool()) continue;
      Delete({Sign(i), SignPlace(i)});
      Set(SignOnDoor(i), {.alp = 1});
    }
    if (SignsPlaced() < SIGNS) return;
    Delete({DOOR_AREA, DOOR, OPENING});
    for (int i = 0; i < SIGNS; ++i) Delete(Latch(i));
    Set("spr_darkgrotto_scythe", {.input = true});
    Set("txt_darkgrotto_last_task", {.visible = true});
  }

  void Found(const Find& find) override {
    for (int i = 0; i < SIGNS; ++i) {
      // No thing stands under two lids, so at most one round gets past this line, and for the
      // scythe none does.
      if (!std::ranges::count(LIDS[i], find.task)) continue;
      std::string shape = Shape(find.task);
      // The callback runs after this method has returned, so it keeps its own copy of the name.
      Animate(shape, Key::scale_xy, {{0, 1}, {0.1, 1.01}, {0.3, 0}}, [shape] { Delete(shape); });
      if (LidIsFree(i)) LiftLid(i);
    }
  }

  static Act LiftLid(int i) {
    PlayAudio("sfx", "slide_metal_smal");
    // The lid rests at 11 until 0.4, by when the last thing's shape has shrunk away at 0.3, and
    // then slides to 120.
    co_await Moved(Lid(i), Key::pos_y, At{0, 11}, At{0.4, 11}, At{0.7, 120});
    FreeSign(i);
  }

  static Act KnockAtDoor() {
    Locked input;
    ShowBbt("bbt_darkgrotto_use_symbols");
    PlayAudio("sfx", "xx_stone_plate");
    Animate(DOOR, Key::pos_x, {{0, 0}, {0.2, -2}, {0.3, 0}}, {.relative = true});
    co_await Wait(0.3);
  }

  Act PlaceSign(int i) {
    Locked input;
    Set(Sign(i), {.visible = false, .input = false});
    PlayAudio("sfx", "insert_metal");
    co_await Fade(SignOnDoor(i), 0, 1, 0.3);
    // This sign's flag is not saved yet, so three placed means that this is the fourth. Saving
    // after the door has opened means that a game left in between comes back with this sign still
    // to be placed.
    if (SignsPlaced() == SIGNS - 1) co_await OpenDoor();
    Save("used", i, true);
    ShowPlacedSigns();
  }

  static Act OpenDoor() {
    // Only the look changes here. ShowPlacedSigns deletes the door, the clip and the latches once
    // the fourth flag is saved.
    Set(DOOR, {.alp = 0});
    Set(OPENING, {.visible = true});
    PlayAudio("sfx", "slide_stone_plate");
    for (int i = 0; i < SIGNS; ++i) Animate(Latch(i), Key::alp, {{0, 1}, {0.3, 0}});
    co_await Clip(OPENING, "door_open");
  }
};

const ModuleClass<DarkGrotto> dark_grotto("levels/level1/ho_darkgrotto/ho_darkgrotto");
}  // namespace
