// The secret room: each of twelve things bares a rune, and the runes, set round the stove's door, call up the crystal.
#include <set>

#include "levels/common/search/search_scene.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int THINGS = 12;

const std::string AREA = "anm_secretroom_area", STONE = "obj_secretroom_stone", EMBERS = "spr_secretroom_embers";
std::string TaskName(int i) { return "item" + std::to_string(i + 1); }
std::string Thing(int i) { return "spr_secretroom_" + TaskName(i); }
std::string Part(int i) { return "spr_secretroom_item_part" + std::to_string(i + 1); }
std::string Rune(int i) { return Thing(i) + "_done"; }

class SecretRoom : public SearchScene {
  SearchTable Table() override {
    SearchTasks tasks;
    SearchTask crystal{.name = "crystal", .objects = {STONE}, .listed = false};
    for (int i = 0; i < THINGS; ++i) {
      tasks.push_back({.name = TaskName(i)});
      crystal.hint.push_back({Part(i)});
    }
    tasks.push_back(crystal);
    return {.room = "wizardstore",
            .reward = "crystalofhellheat",
            .ambience = {"sicretroom_env"},
            .pictures = Pictures::later,
            .tasks = tasks,
            .rows = {Hooks{.PreOpen = [this] { SetState(); }}}};
  }

  SavedFields Fields() const override {
    return {Flags("parts", THINGS), Flags("runes", THINGS), {"open", false, Flag()}};
  }

  void BindPieces() override {
    for (int i = 0; i < THINGS; ++i)
      Set(Part(i),
          {.pos_x = Get(Thing(i)).pos_x, .pos_y = Get(Thing(i)).pos_y, .event_mdown = [this, i] { ClkPart(i); }});
  }

  bool IsPlaced(int i) const { return IsFound(TaskName(i)) && Saved("runes").At(i).Bool(); }
  int RunesPlaced() const {
    int placed = 0;
    for (int i = 0; i < THINGS; ++i) placed += IsPlaced(i);
    return placed;
  }

  void Found(const Find& find) override {
    for (int i = 0; i < THINGS; ++i)
      if (find.object == Thing(i)) Save("parts", i, true);
    SetState();
  }

  Act ClkPart(int i) {
    flying_.insert(i);
    PlayAudio("sfx", "ins_stone");
    co_await ItemFlyAnim(Part(i), Rune(i), Get(Rune(i)).res);
    flying_.erase(i);
    Save("runes", i, true);
    SetState();
  }

  void SetState() {
    if (IsWon()) return;
    int runes_left = THINGS - RunesPlaced();
    for (int i = 0; i < THINGS; ++i) {
      bool waits = IsFound(TaskName(i)) && !IsPlaced(i) && !flying_.contains(i);
      Set(Part(i), {.alp = waits ? 1 : 0, .input = waits});
      Set(Rune(i), {.alp = IsPlaced(i) ? 1 : 0});
    }
    // The fire draws breath with every rune, until the crystal's own glare takes its place.
    FadeTo(EMBERS, runes_left > 0 ? 1 - runes_left / double{THINGS} : 0);
    if (FindsMade() < THINGS) return;
    Set("txt_secretroom_text2", {.alp = runes_left > 0 ? 1 : 0, .param0 = runes_left});
    Set("txt_secretroom_text3", {.alp = runes_left > 0 ? 0 : 1});
    ShowPictures();
    if (runes_left == 0) SetCrystal();
  }

  Act SetCrystal() {
    Set(AREA, {.alp = 1});
    if (!Saved("open").Bool()) {
      PlayAudio("sfx", "fire_magic");
      co_await Clip(AREA, "appearence");
      Save("open", true);
    }
    Set(STONE, {.alp = 1, .input = true});
    PlayClip(AREA, "stone_static");
    PlayClip("anm_secretroom_stone", "burn");
  }

  std::set<int> flying_;  // runes on their way to the door
};

const ModuleClass<SecretRoom> secret_room("levels/level3/ho_secretroom/ho_secretroom");
}  // namespace
