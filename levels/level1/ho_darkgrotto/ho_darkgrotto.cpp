// The dark grotto, where the fishermen hid their tools: every three things free a sign, four signs open the door.
#include <algorithm>
#include <array>

#include "levels/common/help/texts.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/common/rooms/drop.hpp"
#include "levels/common/search/search_scene.hpp"
#include "levels/common/touch/cursors.hpp"
#include "platform/platform.hpp"
#include "shared/lock.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int SIGNS = 4;
// The lids of the list, each over a sign, with the things that open them.
constexpr std::array<std::array<std::string_view, 3>, SIGNS> LIDS = {{
    {"fawn", "sink", "frog"},
    {"fish", "crown", "hippocampus"},
    {"month", "lion", "egg"},
    {"snail", "flower", "bird"},
}};

// The scythe's hint shows a free sign with its place on the door, and the scythe itself once the door is open.
std::vector<TaskRow> Tasks(const std::string& scene) {
  TaskRow scythe{.name = "scythe"};
  for (int i = 1; i <= SIGNS; ++i) {
    std::string sign = "simbol" + std::to_string(i);
    scythe.hint.push_back({.objects = {"spr_" + scene + "_taskpanel_" + sign, "obj_" + scene + "_use_" + sign}});
  }
  scythe.hint.push_back({.objects = {"spr_" + scene + "_scythe"}});
  std::vector<TaskRow> tasks{scythe};
  for (auto& lid : LIDS)
    for (auto thing : lid) tasks.push_back({.name = std::string(thing)});
  return tasks;
}

class DarkGrotto : public SearchScene {
 public:
  explicit DarkGrotto(const std::string& scene = "darkgrotto")
      : SearchScene({.name = scene,
                     .room = "shore",
                     .reward = "inv_scythe",
                     .ambience = {"shore_env", "waterfall_tin_env"},
                     .tasks = Tasks(scene)}) {}

  void Init() override {
    SearchScene::Init();
    Set(DoorArea(), {.event_mdown = [this] { KnockAtDoor(); }});
    for (int i = 0; i < SIGNS; ++i) {
      CursorOver(Sign(i), CURSOR_GET);
      Set(Sign(i), {.event_startdrag = [] { PlayAudio("sfx", "get"); },
                    .event_dragdrop =
                        [this, i] {
                          if (ApplyObj(Sign(i), DoorArea(), Where::in_room)) PlaceSign(i);
                        }});
    }
  }

  void Open() override { ShowTutorial("tutorial_page_6"); }

 private:
  std::string Numbered(std::string_view prefix, std::string_view name, int i) const {
    return Object(prefix, name) + std::to_string(i + 1);
  }
  std::string Sign(int i) const { return Numbered("spr", "taskpanel_simbol", i); }
  std::string SignOnDoor(int i) const { return Numbered("spr", "simbol", i); }
  std::string SignPlace(int i) const { return Numbered("obj", "use_simbol", i); }
  std::string Lid(int i) const { return Numbered("spr", "panel", i); }
  std::string Shape(std::string_view thing) const { return Object("spr", "taskpanel_" + std::string(thing)); }
  std::string DoorArea() const { return Object("obj", "use_simbols"); }
  std::string Door() const { return Object("spr", "door"); }
  std::string Latch(int i) const { return Numbered("spr", "box", i); }

  bool LidIsFree(int i) const {
    return std::all_of(LIDS[i].begin(), LIDS[i].end(), [&](auto thing) { return IsFound(thing); });
  }
  bool SignIsPlaced(int i) const { return Record()["used"].At(i).Bool(); }
  int SignsPlaced() const {
    int placed = 0;
    for (int i = 0; i < SIGNS; ++i) placed += SignIsPlaced(i);
    return placed;
  }

  void FirstVisit() override { Record()["used"] = Value::List(SIGNS, false); }

  void Restore() override {
    for (int i = 0; i < SIGNS; ++i) {
      for (auto thing : LIDS[i])
        if (IsFound(thing)) Delete(Shape(thing));
      if (LidIsFree(i)) FreeSign(i);
    }
    ShowPlacedSigns();
  }

  void FreeSign(int i) {
    Delete(Lid(i));
    Set({Sign(i), SignPlace(i)}, {.input = true});
  }

  void ShowPlacedSigns() {
    for (int i = 0; i < SIGNS; ++i) {
      if (!SignIsPlaced(i)) continue;
      Delete({Sign(i), SignPlace(i)});
      Set(SignOnDoor(i), {.alp = 1});
    }
    if (SignsPlaced() < SIGNS) return;
    Delete({DoorArea(), Door(), Object("anm", "door_open")});
    for (int i = 0; i < SIGNS; ++i) Delete(Latch(i));
    Set(Object("spr", "scythe"), {.input = true});
    Set(Object("txt", "last_task"), {.visible = true});
  }

  void Found(const std::string& thing) override {
    for (int i = 0; i < SIGNS; ++i) {
      if (std::find(LIDS[i].begin(), LIDS[i].end(), thing) == LIDS[i].end()) continue;
      std::string shape = Shape(thing);
      Animate(shape, Key::scale_xy, {{0, 1}, {0.1, 1.01}, {0.3, 0}}, [shape] { Delete(shape); });
      if (LidIsFree(i)) LiftLid(i);
    }
  }

  Act LiftLid(int i) {
    Locked input;
    PlayAudio("sfx", "slide_metal_smal");
    co_await Moved(Lid(i), Key::pos_y, At{0, 11}, At{0.4, 11}, At{0.7, 120});
    FreeSign(i);
  }

  Act KnockAtDoor() {
    Locked input;
    ShowBbt("bbt_darkgrotto_use_symbols");
    PlayAudio("sfx", "xx_stone_plate");
    Animate(Door(), Key::pos_x, {{0, 0}, {0.2, -2}, {0.3, 0}}, {.relative = true});
    co_await Wait(0.3);
  }

  Act PlaceSign(int i) {
    Locked input;
    Set(Sign(i), {.visible = false, .input = false});
    PlayAudio("sfx", "insert_metal");
    co_await Fade(SignOnDoor(i), 0, 1, 0.3);
    if (SignsPlaced() == SIGNS - 1) co_await OpenDoor();
    Record()["used"].ItemsToChange()[i] = true;
    ShowPlacedSigns();
  }

  Act OpenDoor() {
    std::string opening = Object("anm", "door_open");
    Set(Door(), {.alp = 0});
    Set(opening, {.visible = true});
    PlayAudio("sfx", "slide_stone_plate");
    for (int i = 0; i < SIGNS; ++i) Animate(Latch(i), Key::alp, {{0, 1}, {0.3, 0}});
    co_await Clip(opening, "door_open");
  }
};

const ModuleClass<DarkGrotto> dark_grotto("levels/level1/ho_darkgrotto/ho_darkgrotto");
}  // namespace
