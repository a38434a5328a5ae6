// The hollow tree: twelve things from a strip that shows six at a time, three of them behind tools, and the key man
// last.
#include <array>

#include "levels/common/rooms/drop.hpp"
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int THINGS = 12, IN_VIEW = 6;
constexpr double FIRST_X = -250, PITCH = 100, MOVE = 0.3;

struct Tool {
  int thing;
  std::string object, place, sound;
  std::string fitted{};  // the piece in its place; the knife has none
};
const std::array<Tool, 3> TOOLS = {{
    {1, "obj_ofhollow_obj_knife", "obj_ofhollow_use_knife", "use_knife"},
    {2, "obj_ofhollow_obj2_2", "obj_ofhollow_use_crown", "ins_met_tin", "obj_ofhollow_obj2_1"},
    {11, "obj_ofhollow_obj11_2", "obj_ofhollow_use_mask", "ins_met_tin", "obj_ofhollow_obj11_1"},
}};
const std::string CUTTING = "anm_ofhollow_use_knife";

std::string TaskName(int thing) { return "obj_" + std::to_string(thing); }
std::string Picture(int thing) { return "spr_ofhollow_task_" + std::to_string(thing); }

void Lay(const Tool& tool, bool at_rest) {
  Attach(tool.object, at_rest ? "obj_ofhollow_objects" : "obj_ofhollow_anims");
  Set({tool.object + "_shadow", tool.object + "_over"}, {.alp = at_rest ? 1 : 0});
}

class HollowTree : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks;
    for (int i = 1; i <= THINGS; ++i) tasks.push_back({.name = TaskName(i)});
    for (auto& tool : TOOLS) {
      SearchTask& task = tasks[static_cast<size_t>(tool.thing - 1)];
      task.marked = true;
      task.pressed = !tool.fitted.empty();
      task.hint = {{tool.object, tool.place}};
      task.unmarked = {Erase(tool.object, tool.object + "_shadow", tool.object + "_over", tool.place),
                       task.pressed ? Opaque(tool.fitted) : LastFrame(CUTTING, "DoAnim")};
    }
    tasks.push_back({.name = "obj_win", .after = THINGS});
    return {.room = "hutinwoods",
            .reward = "keymanfigurine",
            .ambience = {"ofchest_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.PreOpen = [this] { Panel(); }}}};
  }

  SavedFields Fields() const override { return {{"task_check", Value::List(THINGS, 0), ListOf(THINGS, Whole(0, 1))}}; }
  void HoComplete() override {
    if (IsReplay()) Record().Erase("task_check");
  }

  void BindPieces() override {
    for (auto& tool : TOOLS) Carried(tool.object, [this, &tool](bool held) { held ? PickUp(tool) : Drop(tool); });
    // The knife finds it at once. It still lies there only where a save has lost that.
    Set("spr_ofhollow_obj_1", {.event_mdown = [this] { HoTaskFind("obj_1"); }});
  }

  // ---- The strip

  std::vector<int> Missing() const {
    std::vector<int> missing;
    for (int i = 1; i <= THINGS; ++i)
      if (!IsFound(TaskName(i))) missing.push_back(i);
    return missing;
  }

  void Panel() {
    for (int i = 1; i <= THINGS; ++i) Set(Picture(i), {.alp = 0});
    double x = FIRST_X - PITCH;
    for (int i : Missing()) Set(Picture(i), {.pos_x = x += PITCH, .alp = 1});
    Check();
  }

  // Only what the strip shows can be found.
  void Check() {
    int place = 0;
    for (int i : Missing()) {
      const SearchTask& task = Tasks()[static_cast<size_t>(i - 1)];
      Set(task.objects.front(), {.input = place++ < IN_VIEW && (!task.marked || IsUnmarkedTask(task.name))});
    }
    if (place == 0) Set("txt_ofhollow_win", {.alp = 1});
  }

  void Found(const Find& find) override {
    for (int i = 1; i <= THINGS; ++i)
      if (find.task == TaskName(i)) CloseUp(i);
  }

  void CloseUp(int found) {
    Save("task_check", found - 1, 1);
    double x = FIRST_X - PITCH;
    for (int i : Missing()) Animate(Picture(i), Key::pos_x, {{MOVE, x += PITCH, EASE_BOTH}});
    Animate(Picture(found), Key::alp, {{0, 1}, {MOVE, 0}});
    Check();
  }

  // ---- The tools

  void Sound(std::string_view name) {
    if (!IsReplay()) PlayAudio("sfx", name);
  }

  void PickUp(const Tool& tool) {
    Lay(tool, false);
    Sound("get");
  }

  void Drop(const Tool& tool) {
    if (ApplyObj(tool.object, tool.place)) PutToUse(tool);
    else Lay(tool, true);
  }

  Act PutToUse(const Tool& tool) {
    Locked input;
    Delete(tool.object);
    Sound(tool.sound);
    if (tool.fitted.empty()) co_await Clip(CUTTING, "DoAnim");
    else co_await Fade(tool.fitted, 0, 1, MOVE);
    UnmarkTask(TaskName(tool.thing));
    Check();
    if (tool.fitted.empty()) HoTaskFind(TaskName(tool.thing));
  }
};

const ModuleClass<HollowTree> hollow("levels/levelext/ho_ofhollow/ho_ofhollow");
}  // namespace
