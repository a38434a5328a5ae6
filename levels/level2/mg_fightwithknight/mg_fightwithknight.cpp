// The duel with the Knight: the two drill lamps show his strokes, and who repeats them may strike. The third strike
// ends the chapter.
#include "levels/common/chapter_start.hpp"
#include "levels/common/puzzle/puzzle_scene.hpp"
#include "levels/common/rooms/cut_scene.hpp"
#include "platform/platform.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr int STAGES = 3;
const std::vector<int> SEQUENCES[STAGES] = {{1, 2, 1, 1}, {2, 2, 1, 2, 1, 1, 2}, {1, 2, 1, 2, 2, 1, 2, 1, 1, 2}};
constexpr double TIME_TO_READ = 3.4;  // the rules, once their sheet has come up
constexpr double CROPRECT_H = 416, CROPRECT_Y = 203, CROPRECT_DIFF = CROPRECT_H / STAGES;

const std::string SCENE = "mg_fightwithknight", FIGHTERS = "anm_fightwithknight_char";
const std::string PANEL = "obj_fightwithknight_buttons", LAMPS = "obj_fightwithknight_buttons_press";
const std::string COLLISION = "anm_fightwithknight_btns", STRIKE = "anm_fightwithknight_btn_win";
const std::string BLAZE = "obj_fightwithknight_blaze";  // flares up in my sword when it may strike
const std::string BAR = "anm_fightwithknight_progress_panel_progress";
std::string Lamp(int lamp) { return "spr_fightwithknight_btn_" + std::to_string(lamp); }
std::string Light(int lamp) { return "spr_fightwithknight_btn_light_" + std::to_string(lamp); }

// The lamp gives way under the finger.
Until Flash(int lamp, const std::string& light) {
  Animate(Lamp(lamp), Key::scale_xy, {{0, 0.9}, {0.2, 1, EASE_BOTH}});
  return Moved(light, Key::alp, At{0, 0}, At{0.3, 1}, At{0.6, 0});
}

// The lamps are dim while he shows his strokes.
void GiveTurn(bool to_me) {
  for (int lamp : {1, 2}) Animate(Lamp(lamp), Key::color_rgb, {{0, Get(Lamp(lamp)).color_r}, {0.2, to_me ? 1 : 0.45}});
}

Until Blow(std::string_view clip) {
  PlayAudio("sfx", "villain_attack");
  return Clip(FIGHTERS, clip);
}

// The round lamp is a high stroke, the square one a low one.
Act Swing(std::string who, int lamp) {
  co_await Clip(FIGHTERS, who + "_" + std::to_string(lamp));
  PlayClip(FIGHTERS, "idle");
}

void DrainBar(int stage, double seconds) {
  double lost = (stage - 1) * CROPRECT_DIFF;
  Animate(BAR, Key::croprect_h, {{seconds, CROPRECT_H - lost, EASE_BOTH}});
  Animate(BAR, Key::croprect_y, {{seconds, CROPRECT_Y + lost, EASE_BOTH}});
}

Act Victory() {
  Footage victory{.film = "vid_fightwithknight_victory", .sound = "secretdungeon_victory"};
  co_await Watch(victory);
  Lock(true);
  LetHappen("see_victory");
  PlayMusEnv();
  HandOverTo("level3", "rm_secretdungeon3");
}

class FightWithKnight : public PuzzleScene {
  PuzzleTable Table() override {
    return {
        .music = "mg_danger_mus",
        .ambience = {"secretdungeon_env"},
        .here = {Shade(SCENE, 0), Put(PANEL, {.alp = 0, .input = false})},
        .map_locks = {"alessandraschamber", "treasury", "secretdungeon", "castleyard", "servantsroom", "firstfloor"},
        .ending = Victory};
  }

  SavedFields Fields() const override { return {{"state", 1, Whole(1, STAGES), SavedField::kept}}; }
  int Stage() const { return Saved("state").Int(); }
  const std::vector<int>& Sequence() const { return SEQUENCES[Stage() - 1]; }

  void BindPieces() override {
    for (int lamp : {1, 2}) BindPiece(Lamp(lamp), [this, lamp] { PressButton(lamp); });
    BindPiece(STRIKE, [this] { PressWin(); });
  }

  void ShowState() override { DrainBar(Stage(), 0); }
  void Begin(bool) override {
    HideWhatWasCalled();
    StartStage(TIME_TO_READ);
  }
  void Reset() override { StartStage(); }
  std::string ResetCaption() const override { return "str_int_button_reset_strokes"; }

  Act StartStage(double pause = 0.5) {
    Locked input;
    current_press_ = 0;
    GiveTurn(false);
    co_await Wait(pause);
    for (int lamp : Sequence()) {
      Swing("shows", lamp);
      co_await Fade(Light(lamp), 0, 1, 0.3);
      PlayAudio("sfx", "light3");
      co_await Fade(Light(lamp), 1, 0, 0.3);
    }
    GiveTurn(true);
  }

  // Only a slip and the last stroke keep the hand waiting: who knows the round presses faster than a lamp fades.
  Act PressButton(int lamp) {
    bool right = lamp == Sequence()[current_press_];
    PlayAudio("sfx", "clk_chip3");
    if (right) Swing("repeats", lamp);
    if (right && current_press_ + 1 < Sequence().size()) {
      ++current_press_;
      co_return co_await Flash(lamp, Light(lamp));
    }
    Locked input;
    co_await Flash(lamp, Light(lamp) + std::string(right ? "" : "w"));
    right ? co_await OfferStrike() : co_await LoseAnim();
  }

  Act LoseAnim() {
    co_await Fade(LAMPS, 1, 0, 0.3);
    co_await Blow("fight1");
    co_await Fade(LAMPS, 0, 1, 0.3);
    PlayClip(FIGHTERS, "idle");
    co_await StartStage();
  }

  static Act OfferStrike() {
    Set(LAMPS, {.visible = false, .input = false});  // but a new round can be shown meanwhile
    Set(COLLISION, {.visible = true});
    FadeTo(BLAZE, 1);
    PlayAudio("sfx", "rounds_collide");
    co_await Clip(COLLISION, "btns");
    Set(COLLISION, {.visible = false});
    SwitchOn(STRIKE);
  }

  Act PressWin() {
    Locked input;
    SwitchOff(STRIKE);
    FadeTo(BLAZE, 0);
    if (Stage() == STAGES) co_return co_await Win();
    co_await Blow("fight2");
    PlayClip(FIGHTERS, "idle");
    SwitchOn(LAMPS);
    DrainBar(Stage() + 1, 0.4);
    co_await Fade(LAMPS, 0, 1, 0.4);
    Save("state", Stage() + 1);
    co_await StartStage();
  }

  Act Finale() override {
    co_await Fade(PANEL, 1, 0, 0.3);
    co_await Blow("fight_win");
    Animate(SCENE, Key::color_rgb, {{0, 1}, {1, 0}});
  }

  size_t current_press_ = 0;
};
const ModuleClass<FightWithKnight> fight_with_knight("levels/level2/mg_fightwithknight/mg_fightwithknight");
}  // namespace
