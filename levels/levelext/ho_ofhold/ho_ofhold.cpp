// The schooner's hold: ten pirate things, four that keep changing their shape, and the ladder last.
#include <algorithm>

#include "levels/common/search/changing.hpp"
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"

namespace {
constexpr size_t THINGS = 10, CHANGING = 4, BEFORE_THE_LADDER = THINGS + CHANGING;

const std::string THINGS_LEFT = "txt_ofhold_taskpanel_rojer", CHANGING_LEFT = "txt_ofhold_taskpanel_morph",
                  KEY_AREA = "spr_ofhold_morph4_get";
std::string PirateTask(size_t n) { return "object" + std::to_string(n + 1); }
std::string ChangingTask(size_t n) { return "morph" + std::to_string(n + 1); }
std::string Thing(const std::string& task) { return "spr_ofhold_" + task; }
std::string Holder(const std::string& task) { return "obj_ofhold_" + task; }
std::string Picture(const std::string& task) { return "spr_ofhold_taskpanel_" + task; }

class Hold : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks{{.name = "ladder"},
                      {.name = "object1", .found = {Erase("anm_ofhold_skull"), Reveal("spr_ofhold_jaw")}}};
    for (size_t n = 1; n < THINGS; ++n) tasks.push_back({.name = PirateTask(n)});
    for (size_t n = 0; n < CHANGING - 1; ++n) tasks.push_back({.name = ChangingTask(n), .after = THINGS});
    tasks.push_back({.name = "morph4", .pressed = false, .after = THINGS, .hint = {{KEY_AREA}}});
    return {.room = "schooner",
            .reward = "gangway",
            .ambience = {"hold_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.PreOpen = [this] { Panel(); }}}};
  }

  void BindPieces() override {
    Set(KEY_AREA, {.event_mdown = [this] { HoTaskFind("morph4"); }});
  }

  // All follows from the finds, so that leaving in the middle of a fade changes nothing.
  void Panel() {
    for (size_t n = 0; n < THINGS; ++n)
      if (IsFound(PirateTask(n))) Set(Picture(PirateTask(n)), {.alp = 0});
    for (size_t n = 0; n < CHANGING; ++n)
      if (IsFound(ChangingTask(n))) Set(Holder(ChangingTask(n)), {.alp = 0, .input = false});
    if (IsWon()) return;
    Count();
    if (FindsMade() >= THINGS) StartMorphTask();
    if (FindsMade() >= BEFORE_THE_LADDER) StartLastTask();
  }

  void Count() {
    Set(THINGS_LEFT, {.param0 = std::to_string(THINGS - std::min(FindsMade(), THINGS))});
    Set(CHANGING_LEFT, {.param0 = std::to_string(BEFORE_THE_LADDER - FindsMade())});
  }

  void StartMorphTask() {
    Set(THINGS_LEFT, {.alp = 0});
    Set(CHANGING_LEFT, {.alp = 1});
    for (size_t n = 0; n < CHANGING; ++n) {
      std::string task = ChangingTask(n);
      if (IsFound(task)) continue;
      Set({Holder(task), Thing(task)}, {.input = true});
      KeepChanging(Thing(task));
    }
    Set(KEY_AREA, {.input = true});
  }

  static void StartLastTask() {
    Set(Thing("ladder"), {.input = true});
    Set(CHANGING_LEFT, {.alp = 0});
    Set("txt_ofhold_taskpanel_last", {.alp = 1});
  }

  void Found(const Find& find) override {
    if (IsWon()) return;
    Count();
    if (find.task.starts_with("object")) {
      Animate(Picture(find.task), Key::alp, {{0, 1}, {0.3, 0}});
      if (FindsMade() == THINGS) StartMorphTask();
    } else if (find.task.starts_with("morph")) {
      StopChanging(find.object, Holder(find.task), [this] {
        if (FindsMade() == BEFORE_THE_LADDER) StartLastTask();
      });
    }
  }
};

const ModuleClass<Hold> hold("levels/levelext/ho_ofhold/ho_ofhold");
}  // namespace
