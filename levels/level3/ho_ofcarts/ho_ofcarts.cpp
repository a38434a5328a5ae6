// The chained carts: eight things by their outlines, six that keep changing their shape, and the powder keg last.
#include <algorithm>

#include "levels/common/search/changing.hpp"
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs a search in three stages, opened by the number of finds: outlined things, things that keep
// changing, and the keg. Panel sets up the stage that the count calls for when the scene opens,
// and Found moves on to the next one when an animation ends. Both use StartMorphTask and
// StartLastTask, so a stage looks the same whether played into or returned to.
const std::vector<std::string> OUTLINED = {"angel", "cellar", "flower", "fish", "mask", "mushroom", "shell", "stylet"},
                               CHANGING = {"bird", "book", "bow", "cristall", "sign", "simbol"};
// These must agree with the lists above: 8 outlined things, and 8 + 6 = 14 before the keg.
constexpr size_t OUTLINES = 8, BEFORE_THE_KEG = 14;

const std::string COUNTER = "txt_ofcarts_taskpanel_morph", COVER = "spr_ofcarts_cover";
std::string Thing(const std::string& task) { return "spr_ofcarts_" + task; }
std::string Outline(const std::string& task) { return "spr_ofcarts_taskpanel_" + task; }
std::string Holder(const std::string& task) { return "obj_ofcarts_morph_" + task; }
Value NoChecks() { return Value::List(OUTLINES, 0); }

class ChainedCarts : public SearchScene {
  SearchTable Table() override {
    // The keg has no after, unlike the changing things. What frees it is StartLastTask, which
    // turns its input on.
    SearchTasks tasks = PlainTasks({"gunpowderbarrel"});
    for (auto& task : OUTLINED) tasks.push_back({.name = task});
    for (auto& task : CHANGING) tasks.push_back({.name = task, .after = OUTLINES});
    return {.room = "castleonfire",
            .reward = "gunpowderbarrel",
            .ambience = {"castleonfire_env"},
            .pictures = Pictures::instead,
            .tasks = tasks,
            .rows = {Hooks{.PreOpen = [this] { Panel(); }}}};
  }

  // One 0 or 1 for each outlined thing, by its place in OUTLINED: fish is at 3. Reordering that
  // list would hand saved marks to other things.
  SavedFields Fields() const override { return {{"task_check", NoChecks(), ListOf(OUTLINES, Whole(0, 1))}}; }

  // All follows from the finds, so that leaving in the middle of a fade changes nothing.
  void Panel() {
    for (auto& task : OUTLINED)
      if (IsFound(task)) Set(Outline(task), {.alp = 0});
    for (auto& task : CHANGING)
      if (IsFound(task)) Set(Holder(task), {.alp = 0, .input = false});
    if (IsWon()) return;
    if (FindsMade() >= OUTLINES) StartMorphTask();
    // With 14 finds both stages are started, and the order matters: the last one hides the counter
    // that the one before has just shown.
    if (FindsMade() >= BEFORE_THE_KEG) StartLastTask();
  }

  void StartMorphTask() {
    Count();
    Set(COUNTER, {.alp = 1});
    Set("obj_ofcarts_taskpanel_silouettes", {.alp = 0});
    for (auto& task : CHANGING) {
      if (IsFound(task)) continue;
      Set(Holder(task), {.input = true});
      KeepChanging(Thing(task));
    }
  }

  void StartLastTask() {
    Set(Thing("gunpowderbarrel"), {.alp = 1, .input = true});
    Set(COVER, {.alp = 0});
    Set(COUNTER, {.alp = 0});
    Set("txt_ofcarts_taskpanel_last", {.alp = 1});
  }

  // The sack before it slumps, and is pulled away.
  static void BareKeg() {
    PlayAudio("sfx", "xx_bag4");
    Animate(COVER, Key::alp, {{0, 1}, {0.6, 1}, {0.9, 0}});
    Animate(COVER, Key::ang, {{0, 0}, {0.4, 0.5, EASE_BOTH}, {0.9, 0.7}});
    Animate(COVER, Key::pos_xy, {{0, 0}, {0.4, Point{-30, 12}, EASE_BOTH}, {0.9, Point{-90, 60}}}, {.relative = true});
  }

  // Shows how many changing things are left: after ten finds, 14 - 10 = 4.
  void Count() { Set(COUNTER, {.param0 = std::to_string(BEFORE_THE_KEG - FindsMade())}); }

  void Found(const Find& find) override {
    if (auto at = std::ranges::find(OUTLINED, find.task); at != OUTLINED.end()) {
      Save("task_check", static_cast<int>(at - OUTLINED.begin()), 1);
      Animate(Outline(find.task), Key::scale_xy, {{0, 1}, {0.1, 1.01}, {0.4, 0}}, [this] {
        // The count is read when the outline has shrunk, 0.4 seconds after the find. If the scene
        // is left before that, Panel starts the stage on the return.
        if (FindsMade() == OUTLINES) StartMorphTask();
      });
    } else if (!IsWon()) {
      Count();
      StopChanging(find.object, Holder(find.task), [this] {
        if (FindsMade() != BEFORE_THE_KEG) return;
        // This puts the cover at its final alpha of 0. BareKeg has to come after it, since its
        // keys begin at alpha 1 and bring the sack back for the fall.
        StartLastTask();
        BareKeg();
      });
    }
  }

  void HoComplete() override {
    // Only a replay wipes the marks; any other win keeps them and changes the music.
    if (IsReplay()) Save("task_check", NoChecks());
    else PlayMusEnv("danger_moment_2_mus", false);
  }
};

const ModuleClass<ChainedCarts> carts("levels/level3/ho_ofcarts/ho_ofcarts");
}  // namespace
