// The wheelhouse: twelve things, one after the other as a single line names them, under eyes that follow the pointer.
#include "levels/common/parallax.hpp"
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"

namespace {
// Runs a search in which each task waits for the one before it and one line of text names the
// current thing. The number of finds alone decides that text, so Restore serves both a load and
// the step to the next name. Beside the search the shimmers loop, and the eyes follow the pointer
// by setting a new timer after each move.
constexpr size_t THINGS = 12;
constexpr int SHIMMERS = 45;
const std::string LINE = "txt_wheelhouse_task";
std::string Shimmer(size_t i) { return "spr_wheelhouse_obj" + std::to_string(i) + "_add"; }

void StartShimmer() {
  for (int i = 1; i <= SHIMMERS; ++i) {
    // Gives 1.5 to 2.5 for the rise and as much again for the fall, so the things don't all glint
    // in step.
    double time = Random(15, 25) / 10.0;
    if (Exists(Shimmer(i))) Animate(Shimmer(i), Key::alp, {{0, 0}, {time, 1}, {2 * time, 0}}, {.loop = true});
  }
}

void FollowPointer() {
  Point look = Look({461, 383}, {-8, -10}, {6, 7});
  Animate("spr_wheelhouse_eye_right", Key::pos_xy, {{0.2, look}});
  // Only one eye carries the callback: with one on each, every move would start two timers.
  Animate("spr_wheelhouse_eye_left", Key::pos_xy, {{0.2, look}},
          [] { StartTimer("tmr_wheelhouse_eye", 0.05, FollowPointer); });
}

class Wheelhouse : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks;
    for (size_t i = 1; i <= THINGS; ++i)
      tasks.push_back({.name = "obj" + std::to_string(i), .after = i - 1, .found = {Erase(Shimmer(i))}});
    return {.room = "lighthouse",
            .ambience = {"lighthouse_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.PreOpen = StartShimmer, .Open = FollowPointer},
                     RemarkRow{"obj_wheelhouse_clk",
                               {.sound = "clk_bell",
                                .play = Plays("anm_wheelhouse_bell", "DoAnim"),
                                .text = "bbt_wheelhouse_clk"}}}};
  }

  void Restore() override {
    if (FindsMade() < THINGS) Set(LINE, {.text = "tsk_wheelhouse_obj" + std::to_string(FindsMade() + 1)});
    else Set(LINE, {.alp = 0});
  }

  void Found(const Find&) override {
    if (FindsMade() < THINGS) NameNextThing();
  }
  Act NameNextThing() {
    Locked input;
    Animate(LINE, Key::alp, {{0, 1}, {0.2, 0}, {0.4, 0}, {0.6, 1}});
    // The line is invisible from 0.2 to 0.4, so at 0.3 the text changes unseen.
    co_await Wait(0.3);
    Restore();
  }

  // There is no prize: the wheel outside opens.
  bool PlayHoVideo() override {
    Leave();
    return true;
  }
};
const ModuleClass<Wheelhouse> wheelhouse("levels/level1/ho_wheelhouse/ho_wheelhouse");
}  // namespace
