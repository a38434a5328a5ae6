// The kitten on the play screen: it waits, is carried onto the scene, does its job and comes back.
#include <map>
#include <string>

#include "levels/common/help/texts.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
// Runs the pet on the play screen through its clips and lets the player carry it onto the scene.
// PickUp puts it in hand; Dropped asks the use function whether the spot takes it, and if not,
// sends the pet back to its slot with the cancel clip. Play is the one place where clips change,
// and Idle keeps a resting pet going. pet_ names the pet in the first slot, which the calls
// without a pet of their own work on. The functions that need the widget do nothing, or return an
// empty value or false, when it is not there.
constexpr std::string_view BODY = "obj_int_pet", BODY_CATCHER = "obj_int_pet_input_dummy";
constexpr std::string_view CLIPS[] = {"static", "static2", "ready", "ready2", "use", "return", "cancel", "signal"};
constexpr int VARIANT_CHANCE = 4;  // one in so many

std::string PressArea(std::string_view pet, std::string_view style) {
  return "obj_" + std::string(pet) + "_clk_" + std::string(style);
}

class Pet : public Widget {
 public:
  std::function<bool()> use;

  void AddPet(std::string_view pet, std::string_view style) {
    // The pet before it goes to storage first, as both use the same slot.
    if (!pet_.empty()) Attach("obj_int_pet_" + pet_, "obj_int_pet_storage");
    pet_ = pet;
    Attach("obj_int_pet_" + pet_, "obj_int_pet_1");
    SetStyle(style);
  }

  void SwapSlots() {
    std::swap(pet_, second_);
    if (!pet_.empty()) Attach("obj_int_pet_" + pet_, "obj_int_pet_1");
    if (!second_.empty()) Attach("obj_int_pet_" + second_, "obj_int_pet_2");
  }
  const std::string& Current() const { return pet_; }
  bool InHand() const { return in_hand_; }

  void SetDefFunc(const std::string& pet) {
    Set(PressArea(pet, "normal"), {.event_mdown = [this, pet] { PickUp(pet); }});
  }

  void SetStyle(std::string_view style) {
    styles_[pet_] = style;
    for (std::string_view other : {"lock", "normal"}) {
      bool shown = other == style;
      Set("obj_" + pet_ + "_" + std::string(other), {.visible = shown, .active = shown});
      Set(PressArea(pet_, other), {.visible = shown, .input = shown});
    }
    Idle(pet_);
  }

  void Input(bool on, bool only_body = false) {
    Set(BODY, {.input = on});
    // The dummy takes input while the body takes none. Dropped counts on that: after PickUp, the
    // drop test of a short click is made against the dummy.
    if (!only_body) Set(BODY_CATCHER, {.input = !on});
  }

  void PetFly(Callback end) {
    // No Idle follows: the pet is left as its use clip ends until PetReturn or another clip is
    // played.
    Play(pet_, "use", std::move(end));
    Animate("spr_int_pet_" + pet_ + "_shadow", Key::alp, {{0, 1}, {0.4, 1}, {0.8, 0}});
  }

  void PetReturn(Callback end) {
    PlayAudio("sfx", Sound("pet_comes_back"));
    PlayThenIdle("return", std::move(end));
    Animate("spr_int_pet_" + pet_ + "_shadow", Key::alp, {{0, 0}, {0.4, 0}, {0.8, 1}});
  }

  void PetSignal() {
    if (styles_[pet_] == "normal") PetDisturbed({});
  }

  void PetDisturbed(Callback end) {
    // When the pet is in hand or signalling already, the call is dropped and end is not run.
    if (in_hand_ || clip_ == "signal") return;
    PlayAudio("sfx", "pet_signals");
    PlayThenIdle("signal", std::move(end));
  }

  // A use function may come here too, by way of PetDoNotDrop; in_hand_ then tells Dropped to leave
  // the object on the pointer.
  void TakeInHand() {
    in_hand_ = true;
    ShowCursor(CURSOR_NULL);
    Attach(PET_USE_OBJ, ZV_INTERFACE);
    Set({PET_USE_OBJ, "spr_" + pet_ + "_cursor"}, {.visible = true});
    StartDrag(PET_USE_OBJ);
    Play(pet_, "ready2");
  }

 private:
  void Init() override {
    for (std::string pet : {"cat", "falcon"}) {
      SetDefFunc(pet);
      Set(PressArea(pet, "normal"),
          {.event_menter = [this, pet] { GlowIn(Glow(pet)); }, .event_mleave = [this, pet] { GlowOut(Glow(pet)); }});
    }
    Set(PET_USE_OBJ, {.event_dragdrop = [this] { Dropped(); }});
  }

  // In hand the object hangs in ZV_INTERFACE, so it is fetched back before the widget goes.
  void Destroy() override { Attach(PET_USE_OBJ, BODY); }

  std::string Glow(const std::string& pet) const { return pet == pet_ ? "anm_int_pet_1_focus" : "anm_int_pet_2_focus"; }
  std::string ClipObject(const std::string& pet, std::string_view clip) {
    return "anm_" + pet + "_" + std::string(clip) + "_" + styles_[pet];
  }
  // The bonus chapter's cat has a voice of its own.
  std::string Sound(const std::string& name) const { return ProgressType() == "std" ? name : name + "1"; }

  // One clip is seen at a time; the end of one that another replaced is forgotten.
  void Play(const std::string& pet, std::string_view clip, Callback end = {}) {
    // The pet in the second slot may idle as well, and must not change what PetDisturbed reads.
    if (pet == pet_) clip_ = clip;
    for (auto other : CLIPS) Set(ClipObject(pet, other), {.visible = other == clip, .playing = false});
    PlayClip(ClipObject(pet, clip), clip, std::move(end));
  }

  void PlayThenIdle(std::string_view clip, Callback end = {}) {
    Input(false);
    Play(pet_, clip, [this, end = std::move(end)] {
      Input(true);
      Idle(pet_);
      // end comes last, so a clip it starts replaces the idle one and not the other way round.
      if (end) end();
    });
  }

  void Idle(const std::string& pet, bool after_variant = false) {
    if (!Exists(ClipObject(pet, "static"))) return;  // an empty slot
    // One time in four the variant plays, but not twice running: after static2 the call has
    // after_variant set and takes static.
    bool variant = !after_variant && Exists(ClipObject(pet, "static2")) && Random(1, VARIANT_CHANCE) == 1;
    Play(pet, variant ? "static2" : "static", [this, pet, variant] { Idle(pet, variant); });
  }

  void PickUp(const std::string& pet) {
    // Before the swap, since Glow picks the slot by whether pet is pet_: after it, a pet from the
    // second slot would get the glow of the first.
    GlowOut(Glow(pet));
    if (pet != pet_) SwapSlots();
    TakeInHand();
    // Read once by Dropped: a release still over the slot then carries on the drag instead of
    // ending it.
    just_clicked_ = true;
    Input(false);
    // Replaces the ready2 that TakeInHand has just started; that one comes back when this clip
    // ends.
    Play(pet_, "ready", [this] {
      Input(true);
      Play(pet_, "ready2");
    });
    PlayAudio("sfx", Sound("clk_pet"));
  }

  void Dropped() {
    // A short click takes the pet up as well; the next press drops it.
    if (std::exchange(just_clicked_, false) && DropTest(PET_USE_OBJ, BODY_CATCHER)) return StartDrag(PET_USE_OBJ);
    // Cleared before use runs, because use may take the pet up again through PetDoNotDrop.
    in_hand_ = false;
    Set({PET_USE_OBJ, "spr_" + pet_ + "_cursor"}, {.visible = false});
    ShowCursor(CURSOR_DEFAULT);
    StopAudio("sfx", Sound("clk_pet"));
    bool taken = use && use();  // while it still lies where it was dropped
    if (!in_hand_) Attach(PET_USE_OBJ, BODY);
    // Once the pet is taken, the clip that follows is left to the use function.
    if (taken) return;
    PlayAudio("sfx", Sound("declk_pet"));
    PlayThenIdle("cancel");
  }

  std::string pet_, second_;  // in the two slots; the first is the one in use
  std::map<std::string, std::string> styles_;
  std::string clip_;  // the one that the first plays
  bool in_hand_ = false, just_clicked_ = false;
};
const WidgetClass<Pet> pet_widget("int_pet");

// For the scene file to bind.
const Operation operations[] = {
    {"int_pet.SwapSlots",
     +[] {
       if (auto* pet = Added<Pet>()) pet->SwapSlots();
     }},
    {"int_pet.SayLocked", +[](std::string pet) { ShowBbt("bbt_" + pet + "_lock"); }},
    {"int_pet.SayNone", +[](std::string pet) { ShowBbt("bbt_" + pet + "_none"); }},
};
}  // namespace

void PetAsk(std::function<void(bool yes)> answered) {
  auto answer = [answered](bool yes) {
    // Written before the answer is passed on, so HasPet already gives the new choice there.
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
void PetDisturbed(std::function<void()> end) {
  if (auto* widget = Added<Pet>()) widget->PetDisturbed(std::move(end));
}
std::string PetGetHintObj(std::string_view pet) { return Added<Pet>() ? PressArea(pet, "normal") : ""; }
std::string GetCurrentPet() { return Added<Pet>() ? Added<Pet>()->Current() : ""; }
bool IsGetPet() { return Added<Pet>() && Added<Pet>()->InHand(); }
void SetCustomFunc(std::string_view pet, std::string_view style, std::function<void()> press) {
  // On the normal area this takes the place of PickUp until SetDefFunc binds it again.
  if (Added<Pet>()) Set(PressArea(pet, style), {.event_mdown = std::move(press)});
}
void SetDefFunc(std::string_view pet, std::string_view style) {
  // Styles other than normal have no default press and are left as they are.
  if (auto* widget = Added<Pet>(); widget && style == "normal") widget->SetDefFunc(std::string(pet));
}
