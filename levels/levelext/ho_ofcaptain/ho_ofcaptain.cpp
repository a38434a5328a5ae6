// Redbeard's table: twelve things by name, three of them locked away; then four by their pictures, and the diamond.
#include "levels/common/help/texts.hpp"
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
const Casket
    CELLAR = {"tree_amulet",
              "spr_ofcaptain_key",
              "obj_ofcaptain_use_key",
              "anm_ofcaptain_cellar",
              "cellar_open",
              "ins_key",
              "cellar_hh",
              "xx_cage",
              "bbt_ofcaptain_use_cellarkey",
              "cellar",
              "cellar2"},
    BOX = {"cross",     "spr_ofcaptain_snake", "obj_ofcaptain_use_snake", "anm_ofcaptain_box", "box_open", "ins_snake",
           "box_open1", "xx_chest3",           "bbt_ofcaptain_use_snake"},
    TUBE = {"knife",
            "spr_ofcaptain_amulet_flower",
            "obj_ofcaptain_use_flower",
            "anm_ofcaptain_tube",
            "tube",
            "ins_amu",
            "tube_hh",
            "xx_metal_skull1",
            "bbt_ofcaptain_use_flowersymbol"};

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

Act Rattle(const Casket& casket) {
  Locked input;
  ShowBbt(casket.text);
  PlayAudio("sfx", casket.rattle_sound);
  co_await Clip(casket.animation, casket.rattle);
  if (!casket.shut_loop.empty()) PlayClip(casket.animation, casket.shut_loop);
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
            .tasks = tasks};
  }

  void BindPieces() override {
    for (const Casket* casket : {&CELLAR, &BOX, &TUBE}) {
      Set(casket->place, {.event_mdown = [casket] { Rattle(*casket); }});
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
