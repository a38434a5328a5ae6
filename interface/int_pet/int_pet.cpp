// The kitten on the play screen: it waits, is carried onto the scene, does its job and comes back.
#include <string>

#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr std::string_view BODY = "obj_int_pet", BODY_CATCHER = "obj_int_pet_input_dummy", GLOW = "anm_int_pet_1_focus";
constexpr std::string_view CLIPS[] = {"static", "static2", "ready", "ready2", "use", "return", "cancel", "signal"};
constexpr int VARIANT_CHANCE = 4;  // one in so many

class Pet : public Widget {
 public:
  std::function<bool()> use;

  void AddPet(std::string_view pet, std::string_view style) {
    if (!pet_.empty()) Attach("obj_int_pet_" + pet_, "obj_int_pet_storage");
    pet_ = pet;
    Attach("obj_int_pet_" + pet_, "obj_int_pet_1");
    SetStyle(style);
  }

  void SetStyle(std::string_view style) {
    style_ = style;
    for (std::string_view other : {"lock", "normal"}) {
      bool shown = other == style;
      Set(Object("obj_", "_" + std::string(other)), {.visible = shown, .active = shown});
      Set(Object("obj_", "_clk_" + std::string(other)), {.visible = shown, .input = shown});
    }
    Idle();
  }

  void Input(bool on, bool only_body = false) {
    Set(BODY, {.input = on});
    if (!only_body) Set(BODY_CATCHER, {.input = !on});
  }

  void PetFly(Callback end) {
    Play("use", std::move(end));
    Animate("spr_int_pet_" + pet_ + "_shadow", Key::alp, {{0, 1}, {0.4, 1}, {0.8, 0}});
  }

  void PetReturn(Callback end) {
    PlayAudio("sfx", Sound("pet_comes_back"));
    PlayThenIdle("return", std::move(end));
    Animate("spr_int_pet_" + pet_ + "_shadow", Key::alp, {{0, 0}, {0.4, 0}, {0.8, 1}});
  }

  void PetSignal() {
    if (style_ != "normal" || in_hand_ || clip_ == "signal") return;
    PlayAudio("sfx", "pet_signals");
    PlayThenIdle("signal");
  }

  void TakeInHand() {
    in_hand_ = true;
    ShowCursor(CURSOR_NULL);
    Attach(PET_USE_OBJ, ZV_INTERFACE);
    Set({PET_USE_OBJ, "spr_" + pet_ + "_cursor"}, {.visible = true});
    StartDrag(PET_USE_OBJ);
    Play("ready2");
  }

 private:
  void Init() override {
    Set("obj_cat_clk_normal", {.event_mdown = [this] { PickUp(); }});
    Hover("obj_cat_clk_normal", GLOW);
    Set(PET_USE_OBJ, {.event_dragdrop = [this] { Dropped(); }});
  }

  std::string Object(std::string_view before, const std::string& after) const {
    return std::string(before) + pet_ + after;
  }
  std::string ClipObject(std::string_view clip) const { return Object("anm_", "_" + std::string(clip) + "_" + style_); }
  // The bonus chapter's cat has a voice of its own.
  std::string Sound(const std::string& name) const { return ProgressType() == "std" ? name : name + "1"; }

  // One clip is seen at a time; the end of one that another replaced is forgotten.
  void Play(std::string_view clip, Callback end = {}) {
    clip_ = clip;
    for (auto other : CLIPS) Set(ClipObject(other), {.visible = other == clip, .playing = false});
    PlayClip(ClipObject(clip), clip, std::move(end));
  }

  void PlayThenIdle(std::string_view clip, Callback end = {}) {
    Input(false);
    Play(clip, [this, end = std::move(end)] {
      Input(true);
      Idle();
      if (end) end();
    });
  }

  void Idle(bool after_variant = false) {
    bool variant = !after_variant && Exists(ClipObject("static2")) && Random(1, VARIANT_CHANCE) == 1;
    Play(variant ? "static2" : "static", [this, variant] { Idle(variant); });
  }

  void PickUp() {
    GlowOut(GLOW);
    TakeInHand();
    just_clicked_ = true;
    Input(false);
    Play("ready", [this] {
      Input(true);
      Play("ready2");
    });
    PlayAudio("sfx", Sound("clk_pet"));
  }

  void Dropped() {
    // A short click takes the pet up as well; the next press drops it.
    if (std::exchange(just_clicked_, false) && DropTest(PET_USE_OBJ, BODY_CATCHER)) return StartDrag(PET_USE_OBJ);
    in_hand_ = false;
    Set({PET_USE_OBJ, "spr_" + pet_ + "_cursor"}, {.visible = false});
    ShowCursor(CURSOR_DEFAULT);
    StopAudio("sfx", Sound("clk_pet"));
    bool taken = use && use();  // while it still lies where it was dropped
    if (!in_hand_) Attach(PET_USE_OBJ, BODY);
    if (taken) return;
    PlayAudio("sfx", Sound("declk_pet"));
    PlayThenIdle("cancel");
  }

  std::string pet_, style_, clip_;  // clip_: the one that plays
  bool in_hand_ = false, just_clicked_ = false;
};
const WidgetClass<Pet> pet_widget("int_pet");
}  // namespace

void PetAsk(std::function<void(bool yes)> answered) {
  auto answer = [answered](bool yes) {
    EventRecord("get_pet")["choice"] = yes;
    answered(yes);
  };
  DefineQuestion(
      "petchoice", [answer] { answer(true); }, [answer] { answer(false); }, true);
  DialogWindowShow("common", "petchoice");
}
bool HasPet() { return EventRecord("get_pet")["choice"].Bool(); }

void PetAdd(std::string_view pet, std::string_view style) {
  if (auto* widget = Added<Pet>()) widget->AddPet(pet, style);
}
void PetSetStyle(std::string_view style) {
  if (auto* widget = Added<Pet>()) widget->SetStyle(style);
}
void PetInput(bool on, bool only_body) {
  if (auto* widget = Added<Pet>()) widget->Input(on, only_body);
}
void PetActive(bool on) {
  if (Added<Pet>()) Set(BODY, {.visible = on, .active = on, .input = on});
}
void PetFuncUse(std::function<bool()> use) {
  if (auto* widget = Added<Pet>()) widget->use = std::move(use);
}
void PetFly(std::function<void()> end) {
  if (auto* widget = Added<Pet>()) widget->PetFly(std::move(end));
}
void PetReturn(std::function<void()> end) {
  if (auto* widget = Added<Pet>()) widget->PetReturn(std::move(end));
}
void PetDoNotDrop() {
  if (auto* widget = Added<Pet>()) widget->TakeInHand();
}
void PetSignal() {
  if (auto* widget = Added<Pet>()) widget->PetSignal();
}
std::string PetGetHintObj(std::string_view pet) {
  return Added<Pet>() ? "obj_" + std::string(pet) + "_clk_normal" : "";
}
