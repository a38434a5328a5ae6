// The two pictures: twelve differences, each found on either side. What she had forgotten comes back into her copy.
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"

namespace {
// Runs the search over two pictures, where each difference is one task with an object on either
// side. A press goes to Spot, which saves the side, lights its marker and reports both objects as
// found; Found then refreshes the counter. Restore lights the same markers from the saved sides.
constexpr int DIFFERENCES = 12;

std::string TaskName(int n) { return "obj_" + std::to_string(n + 1); }
std::string Area(int n, int side) { return "spr_differences_" + TaskName(n) + "_" + std::to_string(side); }
std::string Marker(int n, int side) { return Area(n, side) + "_done"; }

class Differences : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks;
    // Tasks count from 0 here while names count from 1: n = 0 on side 2 is
    // spr_differences_obj_1_2.
    for (int n = 0; n < DIFFERENCES; ++n)
      tasks.push_back({.name = TaskName(n), .objects = {Area(n, 1), Area(n, 2)}, .pressed = false});
    return {.room = "alessandraschamber",
            .reward = "magicianemblem",
            .ambience = {"alessandraschamber_env"},
            .pictures = Pictures::instead,
            .tasks = tasks};
  }

  // `done` holds the side on which each was pressed.
  SavedFields Fields() const override {
    Value none = Value::List(DIFFERENCES, false);
    // An entry is false until its difference is found, then 1 or 2, the side pressed.
    Fit side = [](const Value& saved) { return saved == Value(false) || Whole(1, 2)(saved); };
    Fit state = [side](const Value& saved) {
      return ListOf(DIFFERENCES, side)(saved["done"]) && ListOf(DIFFERENCES, Flag())(saved["done_show"]);
    };
    return {{"state", {{"done", none}, {"done_show", none}}, state}};
  }

  void BindPieces() override {
    for (int n = 0; n < DIFFERENCES; ++n)
      for (int side : {1, 2}) Set(Area(n, side), {.event_mdown = [this, n, side] { Spot(n, side); }});
  }

  void Restore() override {
    // An unfound entry reads as 0 and is skipped; otherwise the number itself names the marker.
    for (int n = 0; n < DIFFERENCES; ++n)
      if (int side = Saved("state")["done"].At(n).Int()) Set(Marker(n, side), {.alp = 1});
    Count();
  }

  void Spot(int n, int side) {
    Value state = Saved("state");
    state["done"].ItemsToChange()[n] = side;
    state["done_show"].ItemsToChange()[n] = true;
    Save("state", state);
    Animate(Marker(n, side), Key::alp, {{0, 0}, {0.3, 1}});
    // The other side is 3 - side, so 1 gives 2 and 2 gives 1. Both must be reported, since the
    // count takes two finds for one difference.
    for (int found : {side, 3 - side}) HoTaskFind(TaskName(n), Area(n, found));
  }

  void Found(const Find&) override { Count(); }
  // After one difference there are two finds, and 12 - 2 / 2 shows 11. An odd count in between
  // rounds down and leaves the number as it was.
  void Count() { Set("txt_differences_taskpanel_task", {.param0 = std::to_string(DIFFERENCES - FindsMade() / 2)}); }
};

const ModuleClass<Differences> differences("levels/level2/ho_differences/ho_differences");
}  // namespace
