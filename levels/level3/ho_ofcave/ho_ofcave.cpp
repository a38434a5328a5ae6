// The cave: twelve things fly to their pictures in the list, and then the lever may be taken.
#include <set>

#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a search in which a pressed thing counts as found only when it has flown to its frame in
// the list. Fly puts it into a holder above the scene and sends that off; Land removes the holder
// and reports the find, and flying_ keeps the names in between. Twelve finds free the lever and
// show the text of the last task. Closing the scene lands whatever is still in the air, so that no
// find is lost.
const std::string THINGS[] = {"candle",  "coins", "fur",    "hauberk", "helm",    "leaf",
                              "leather", "pen",   "potion", "rose",    "scallop", "scrool"};

std::string Thing(const std::string& task) { return "spr_ofcave_" + task; }
std::string Frame(const std::string& task) { return "spr_ofcave_taskpanel_frame_" + task; }
std::string Holder(const std::string& task) { return "fly_ofcave_" + Thing(task); }

class Cave : public SearchScene {
  // What counts as found, and fades away, is a thing's frame.
  SearchTable Table() override {
    SearchTasks tasks;
    for (auto& task : THINGS)
      tasks.push_back({.name = task,
                       .objects = {Frame(task)},
                       .pressed = false,
                       .hint = {{Thing(task)}},
                       .found = {Erase(Thing(task))}});
    tasks.push_back({.name = "lever", .after = std::size(THINGS)});
    return {.room = "infrontofcastle",
            .reward = "lever",
            .ambience = {"ofcave_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.PreClose = [this] { FinishFlights(); }}}};
  }

  void BindPieces() override {
    // The tasks themselves are not pressed, so the things get their own handler. The captured
    // reference outlives the loop, as it names an element of THINGS.
    for (auto& task : THINGS) Set(Thing(task), {.event_mdown = [this, &task] { Fly(task); }});
  }

  void Fly(const std::string& task) {
    Create(Kind::obj, Holder(task), Thing(task));
    Set(Holder(task), {.input = false});
    AttachInPlace(Holder(task), "int_top");
    Attach(Thing(task), Holder(task));
    // The holder has taken over the thing's place, so within it the thing stands at 0, 0. Without
    // input it cannot be sent off twice.
    Set(Thing(task), {.pos_x = 0, .pos_y = 0, .input = false});
    Animate(Thing(task), Key::scale_xy, {{0, 1}, {0.2, 1.2}, {0.6, 0.6}});
    PlayAudio("sfx", "clk_hidden_object");
    flying_.insert(task);
    Carry(Transport::scene_to_inventory, Holder(task), Frame(task), {}, [this, task] { Land(task, false); });
    Animate(Holder(task), Key::scale_xy, {{0.6, 1}});  // it was larger under a touch zoom
  }

  // The name is taken by value: FinishFlights passes an element of flying_, which the erase
  // destroys while the name is still needed.
  void Land(std::string task, bool no_anim) {
    flying_.erase(task);
    StopCarry(Holder(task));
    Delete(Holder(task));
    HoTaskFind(task, "", no_anim);
  }

  // Each landing erases its name, which ends the loop; begin is asked for anew because the old
  // iterator is gone.
  void FinishFlights() {
    while (!flying_.empty()) Land(*flying_.begin(), true);
  }

  void Restore() override { Set("txt_ofcave_lasttask", {.visible = FindsMade() >= std::size(THINGS)}); }
  void Found(const Find&) override { Restore(); }

  std::set<std::string> flying_;
};

const ModuleClass<Cave> cave("levels/level3/ho_ofcave/ho_ofcave");
}  // namespace
