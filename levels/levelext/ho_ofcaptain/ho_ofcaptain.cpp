// Redbeard's table: twelve things by name, three of them locked away; then four by their pictures, and the diamond.
#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr size_t NAMED = 12, BEFORE_THE_DIAMOND = 16;

// What shuts a thing away, and the tool on the table that opens it.
struct Casket {
  std::string task, tool, place, animation;
  std::string opening, opening_sound, rattle, rattle_sound, text;
  std::string shut_loop{}, open_loop{};
};
const Casket CELLAR{.task = "tree_amulet",
                    .tool = "spr_ofcaptain_key",
                    .place = "obj_ofcaptain_use_key",
                    .animation = "anm_ofcaptain_cellar",
                    .opening = "cellar_open",
                    .opening_sound = "ins_key",
                    .rattle = "cellar_hh",
                    .rattle_sound = "xx_cage",
                    .text = "bbt_ofcaptain_use_cellarkey",
                    .shut_loop = "cellar",
                    .open_loop = "cellar2"};
const Casket BOX{.task = "cross",
                 .tool = "spr_ofcaptain_snake",
                 .place = "obj_ofcaptain_use_snake",
                 .animation = "anm_ofcaptain_box",
                 .opening = "box_open",
                 .opening_sound = "ins_snake",
                 .rattle = "box_open1",
                 .rattle_sound = "xx_chest3",
                 .text = "bbt_ofcaptain_use_snake"};
const Casket TUBE{.task = "knife",
                  .tool = "spr_ofcaptain_amulet_flower",
                  .place = "obj_ofcaptain_use_flower",
                  .animation = "anm_ofcaptain_tube",
                  .opening = "tube",
                  .opening_sound = "ins_amu",
                  .rattle = "tube_hh",
                  .rattle_sound = "xx_metal_skull1",
                  .text = "bbt_ofcaptain_use_flowersymbol"};

std::string Picture(const std::string& task) { return "spr_ofcaptain_taskpanel_" + task; }

SearchTask LockedIn(const Casket& casket) {
  return {.name = casket.task,
          .marked = true,
          .hint = {{casket.tool, casket.place}},
          .unmarked = {Erase(casket.tool, casket.place), Reveal("spr_ofcaptain_" + casket.task),
                       casket.open_loop.empty() ? LastFrame(casket.animation, casket.opening)
                                                : Loop(casket.animation, casket.open_loop)}};
}

// In hand a tool is above all else, and the snake stretches to the shape of its groove.
void Lift(const Casket& casket, bool in_hand) {
  Set(casket.tool, {.pos_z = in_hand ? 15 : 1});
  if (&casket == &BOX)
    Set(casket.tool,
        {.res = std::string("assets/levels/levelext/ho_ofcaptain/anims/") + (in_hand ? "snake_box" : "snake")});
}

RemarkRow Rattles(const Casket& casket) {
  Refusal answer{.sound = casket.rattle_sound, .play = Plays(casket.animation, casket.rattle), .text = casket.text};
  if (!casket.shut_loop.empty()) answer.then = Loop(casket.animation, casket.shut_loop);
  return {casket.place, answer};
}

class RedbeardsTable : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks = {{"wineglass"}, LockedIn(CELLAR), {"crown"},  LockedIn(BOX), {"ax"},      {"windrose"},
                         {"horn"},      {"beads"},        {"candle"}, {"tricorn"},   {"lioness"}, LockedIn(TUBE)};
    for (SearchTask& task : tasks) task.shown_marked = !IsReplay() || task.name == CELLAR.task;
    for (auto name : {"water", "figure", "cancer", "anchor"})
      tasks.push_back({.name = name, .listed = false, .after = NAMED});
    tasks.push_back({.name = "black_cristall", .listed = false, .after = BEFORE_THE_DIAMOND});
    return {.room = "redbeardhouse",
            .reward = "blackdiamond",
            .everywhere = {Plus("seakingbox")},
            .ambience = {"redbeardhouse_env"},
            .pictures = Pictures::later,
            .tasks = tasks,
            .rows = {Rattles(CELLAR), Rattles(BOX), Rattles(TUBE)}};
  }

  void BindPieces() override {
    for (const Casket* casket : {&CELLAR, &BOX, &TUBE}) {
      Carried(
          casket->tool, casket->place, [this, casket] { Unlock(*casket); },
          [casket](bool in_hand) { Lift(*casket, in_hand); });
    }
  }

  Act Unlock(const Casket& casket) {
    Locked input;
    Delete(casket.tool);
    PlayAudio("sfx", casket.opening_sound);
    co_await Clip(casket.animation, casket.opening);
    UnmarkTask(casket.task);
  }

  void ShowStage() {
    if (FindsMade() >= NAMED) ShowPictures();
    Set("txt_ofcaptain_final", {.visible = FindsMade() >= BEFORE_THE_DIAMOND});
  }

  void Restore() override {
    for (auto& task : Tasks())
      if (IsFound(task.name) && Exists(Picture(task.name))) Delete(Picture(task.name));
    ShowStage();
  }

  void Found(const Find& find) override {
    if (Exists(Picture(find.task))) Animate(Picture(find.task), Key::alp, {{0, 1}, {0.3, 0}});
    ShowStage();
  }
};

const ModuleClass<RedbeardsTable> redbeards_table("levels/levelext/ho_ofcaptain/ho_ofcaptain");
}  // namespace
