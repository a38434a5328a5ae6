// The storeroom: twelve things from a list, then four that keep changing their shape.
#include "levels/common/search/changing.hpp"
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"

namespace {
constexpr size_t LISTED = 12, THINGS = 16;
constexpr double CHANGE_TIME = 0.5;

std::string TaskName(size_t n) { return "object_" + std::to_string(n + 1); }
std::string Thing(const std::string& task) { return "spr_ofstoreroom_" + task; }
std::string Holder(const std::string& task) { return "obj_ofstoreroom_" + task; }

class Storeroom : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks;
    for (size_t n = 0; n < THINGS; ++n)
      tasks.push_back({.name = TaskName(n), .listed = n < LISTED, .after = n < LISTED ? 0 : LISTED});
    return {.room = "castleyard",
            .reward = "gammon",
            .ambience = {IsReplay() ? "ofstoreroom_env" : "castleyard_env"},
            .pictures = Pictures::later,
            .tasks = tasks};
  }

  SavedFields Fields() const override {
    Value changing;
    for (size_t n = LISTED; n < THINGS; ++n) changing.Push(TaskName(n));
    return {{"morph", changing, [changing](const Value& saved) { return saved == changing; }},
            {"count", int{THINGS - LISTED}, Whole(0, THINGS - LISTED)}};
  }

  void Restore() override {
    if (FindsMade() < LISTED) return;
    Count();
    ShowPictures();
    for (size_t n = LISTED; n < THINGS; ++n) {
      bool left = !IsFound(TaskName(n));
      Set(Holder(TaskName(n)), {.alp = left ? 1 : 0, .input = left});
      if (left) KeepChanging(Thing(TaskName(n)), true, CHANGE_TIME);
    }
  }

  void Count() {
    int left = static_cast<int>(THINGS - FindsMade());
    Save("count", left);
    Set("txt_ofstoreroom_taskpanel_task", {.param0 = std::to_string(left)});
  }

  void Found(const Find& find) override {
    if (FindsMade() <= LISTED) return Restore();
    Count();
    StopChanging(find.object, Holder(find.task));
  }
};

const ModuleClass<Storeroom> storeroom("levels/level2/ho_ofstoreroom/ho_ofstoreroom");
}  // namespace
