// The replay room: a magic lantern shows one search or puzzle of the story after another, to be played again.
#include <algorithm>

#include "levels/common/ways/menu_room.hpp"
#include "levels/levelscr/scenes.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/frame.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double CROSS_FADE = 0.3;
const std::string SCREEN = "spr_mysteryroom_screen", TYPES[] = {"mg", "ho"};

std::vector<ReplayScene> Slides(const std::string& type) {
  std::vector<ReplayScene> slides;
  for (auto& slide : REPLAY_SCENES)
    if (GetObjectPrefix(slide.scene) == type) slides.push_back(slide);
  return slides;
}

Value& Replays() { return Root()["progress"]["scr"]; }
Value& Choice() { return Replays()["mysteryroom"]; }
std::string Type() { return Choice()["type"].Text(); }
int Number(const std::string& type) { return Choice()["current"][type].Int(); }
ReplayScene Chosen() { return Slides(Type())[Number(Type()) - 1]; }

// Makes a first choice, and one that a damaged save has put outside the boxes, a slide that exists.
void SettleChoice() {
  if (Type() != "ho") Choice()["type"] = "mg";
  for (auto& type : TYPES) Choice()["current"][type] = std::clamp(Number(type), 1, int(Slides(type).size()));
}

// What was won begins anew. `state` remembers that it was.
void CheckForWinnings() {
  for (auto& type : TYPES)
    for (auto& slide : Slides(type)) {
      std::string twin = slide.scene + std::string(TWIN), won = "win_" + GetObjectName(twin),
                  opened = "opn_" + GetObjectName(twin);
      if (!Replays().Has(won) || Replays()[won]["done"].Int() != 1) continue;
      if (Replays().Has(opened)) Replays()[opened]["done"] = 0;
      Replays()[won]["done"] = Replays()[won]["start"] = 0;
      if (!std::ranges::count(Choice()["state"].Items(), Value(twin))) Choice()["state"].Push(twin);
    }
}

void ShowChoice() {
  Set(SCREEN, {.res = "assets/levels/" + Chosen().chapter + "/" + Chosen().scene + "/miniback"});
  Set("txt_mysteryroom_button_count", {.param0 = Number(Type()), .param1 = int(Slides(Type()).size())});
  for (auto& type : TYPES) Set("spr_mysteryroom_" + type + "_slide", {.visible = type == Type()});
}

Act ChangeSlide(std::string type, int number) {
  Locked input;
  Copy(SCREEN, "_anm", "obj_mysteryroom_mg");
  Choice()["type"] = type;
  Choice()["current"][type] = number;
  ShowChoice();
  Fade(SCREEN + "_anm", 1, 0, CROSS_FADE);
  co_await Fade(SCREEN, 0, 1, CROSS_FADE);
  Delete(SCREEN + "_anm");
}

void ButtonArrowDown(int way) {
  int count = Slides(Type()).size();
  ChangeSlide(Type(), (Number(Type()) - 1 + way + count) % count + 1);
}

void ButtonPlayDown() {
  ProgressCommon("scr")["currentroom"] = Chosen().scene + std::string(TWIN);
  ProgressCommon("scr")["chapter"] = "levelscr";
  BeginStory("scr");
}

void ExitRoom() {
  Click();
  GotoRoom("rm_extra");
}

void Bind(const std::string& button, std::function<void()> press) {
  Set("obj_mysteryroom_button_" + button, {.event_mdown = std::move(press)});
  HoverAloud("obj_mysteryroom_button_" + button, "spr_mysteryroom_button_" + button + "_focus");
}

class ReplayRoom : public MenuRoom {
 public:
  void Init() override {
    for (auto& type : TYPES)
      Bind(type, [type] {
        if (type != Type()) ChangeSlide(type, Number(type));
      });
    Bind("arrow_left", [] { ButtonArrowDown(-1); });
    Bind("arrow_right", [] { ButtonArrowDown(1); });
    Bind("play", ButtonPlayDown);
    Bind("menu", ExitRoom);
    RestWhenEffectsAreReduced(Name(), "obj_mysteryroom_anim");
    FitLabels(Name());
  }

  void PreOpen() override {
    SettleChoice();
    CheckForWinnings();
    ShowChoice();
  }

  void Open() override {
    EnvPlay({"hold_env"}, 1);
    PlayMusEnv("common/audio/mus_env/aud_track4_mus_env", true);
    Lock(false);
  }

  void PreClose() override {
    StopAudio("env", "hold_env", 0.5);
    StopMusEnv();
  }
};
const ModuleClass<ReplayRoom> replay_room("levels/menu/rm_mysteryroom/rm_mysteryroom");
}  // namespace
