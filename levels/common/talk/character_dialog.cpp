// Leads through a conversation: which phrase comes next, who is seen, what is heard.
#include "levels/common/talk/character_dialog.hpp"

#include <utility>

#include "levels/common/play_screen.hpp"
#include "levels/common/talk/dialog_choices.hpp"
#include "levels/common/talk/lips.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {

constexpr double FADE_TIME = 0.3;
constexpr const char *PRESS_AREA = "obj_int_dialog_character_input", *WORDS = "obj_int_dialog_character";

struct Dialog {
  std::string name;  // "<room>_<dialog>", as in all its objects
  std::vector<Phrase> phrases;
  Callback end;
  std::string figure, speaker{};
  int current = 1, phrases_running = 0;  // that the speaker has said before this one
  bool together = false, running = false;
  std::shared_ptr<int> next{};  // phrase, as long as the present one waits
};
PerLevel<Dialog> dialog;

std::vector<std::string> Speakers() { return Children("obj_" + dialog->name + "_characters"); }
std::string Speaker(const std::string& character) { return "obj_" + dialog->name + "_" + character; }
std::string TextOf(int phrase) { return "str_" + dialog->name + "_" + std::to_string(phrase); }

// "hutroom_oldman_1" is spoken in oldman_1_voc.
std::string VoiceOf(int phrase) { return GetObjectName(dialog->name + "_" + std::to_string(phrase)) + "_voc"; }

void StopLips(const std::string& holder) {
  for (auto& child : Children(holder)) {
    if (GetObjectPrefix(child) == "vid") Set(child, {.visible = false, .playing = false});
    StopLips(child);
  }
}
void StopAllLips() {
  RestLips(dialog->name + "_" + dialog->speaker);
  StopLips("obj_" + dialog->name + "_characters");
}

void StartLips(int phrase) {
  std::string film = "vid_" + dialog->name + "_" + std::to_string(phrase);
  if (Exists(film)) Set(film, {.visible = true, .playing = true});
  else MoveLips(dialog->name + "_" + dialog->speaker, TextOf(phrase));
}

// From one pose to another. The new one is there before the old one goes, so that nothing shines through the speaker.
void ChangePose(const std::string& old_pose, const std::string& new_pose) {
  Animate(new_pose, Key::alp, {{0, Get(new_pose).alp}, {0.15, 1}});
  Animate(old_pose, Key::alp, {{0.1, Get(old_pose).alp}, {0.25, 0}});
}

void ShowOnly(const std::string& character) {
  Set(Speaker(character), {.active = true});
  if (dialog->speaker.empty()) Set(Speaker(character), {.alp = 1});
  else ChangePose(Speaker(dialog->speaker), Speaker(character));
}

void StandOut(const std::string& character) {
  for (auto& other : Speakers()) {
    Set(other, {.pos_z = 1, .color_r = 0.4, .color_g = 0.4, .color_b = 0.4});
    Animate(other, Key::scale_xy, {{FADE_TIME, 1}});
  }
  Set(Speaker(character), {.pos_z = 10, .color_r = 1, .color_g = 1, .color_b = 1});
  Animate(Speaker(character), Key::scale_xy, {{0, 1}, {FADE_TIME, 1.05}});
}

// Who goes on speaking shifts his weight and changes his gesture; each begins with his first.
void ChangeGesture() {
  std::string name = dialog->name + "_" + dialog->speaker, body = "obj_" + name + "_body";
  std::string shown = "spr_" + name + "_bust", hidden = "spr_" + name + "_gesture";
  if (!Exists(hidden)) return;
  bool second = dialog->phrases_running % 2;
  if (second) std::swap(shown, hidden);
  ChangePose(hidden, shown);
  ChangePose(hidden + "_face", shown + "_face");
  Animate(body, Key::pos_x, {{0, Get(body).pos_x}, {0.5, second ? -10.0 : 0, EASE_BOTH}});
}

void ChangeSpeaker(const std::string& character) {
  if (character.empty() || character == dialog->speaker) {
    ++dialog->phrases_running;
  } else {
    dialog->together ? StandOut(character) : ShowOnly(character);
    dialog->speaker = character;
    dialog->phrases_running = 0;
  }
  ChangeGesture();
}

void FadeFigure(double from, double to) {
  if (!dialog->figure.empty()) Animate(dialog->figure, Key::alp, {{0, from}, {FADE_TIME, to}});
}

Act FadeIn(std::string picture) {
  Locked input;
  co_await Fade(picture, 0, 1, FADE_TIME);
}

Act FadeOutAndEnd(std::string name, Callback end) {
  std::string picture = "dlg_" + name, attached = "obj_" + name + "_mmg";
  {
    Locked input;
    co_await Fade(picture, 1, 0, FADE_TIME);
    play_screen::InterfaceSetVisible(true);
  }
  Detach(picture);
  if (Exists(attached)) Detach(attached);
  Set(WORDS, {.alp = 1});
  if (end) end();  // with the next talk, it may be
  StoreRoot();
}

void End() {
  if (!std::exchange(dialog->running, false)) return;
  StopAllVoc();
  VolumeFadingOff();
  DialogCharacterHide();
  HideChoices();
  StopAllLips();
  dialog->speaker.clear();
  Set(PRESS_AREA, {.input = false});
  FadeOutAndEnd(dialog->name, std::exchange(dialog->end, {}));
  FadeFigure(0, 1);
}

void WaitForPress(int phrase) {
  auto& row = PhraseRow(phrase);
  dialog->next = std::make_shared<int>(row.next ? row.next : phrase + 1);
  Callback go_on = [next = std::weak_ptr(dialog->next)] {
    if (auto number = next.lock()) ShowPhrase(*number);  // else it comes too late
  };
  Callback step = [finish = row.func_fin, go_on] {
    Set(PRESS_AREA, {.event_mdown = Handler()});
    finish(go_on);
  };
  Set(PRESS_AREA, {.input = true, .event_mdown = row.func_fin ? step : go_on});
}

// ---- a scene in place of the panel

Act ShowAttached(std::string scene, std::function<void()> start) {
  Set(scene, {.pos_z = 101});
  Attach(scene, "int_dialog_character_impl");
  Locked input;
  Animate(WORDS, Key::alp, {{0, 1}, {FADE_TIME, 0}});
  co_await Fade(scene, 0, 1, FADE_TIME);
  input.Open();
  Set(scene, {.input = true});
  if (start) start();
}

Act HideAttached(std::string scene, int next) {
  {
    Locked input;
    co_await Fade(scene, 1, 0, FADE_TIME);
  }
  Detach(scene);
  ShowPhrase(next);
}

void AttachScene(int phrase) {
  auto scene = "obj_" + dialog->name + "_mmg";
  int next = PhraseRow(phrase).next ? PhraseRow(phrase).next : phrase + 1;
  Set(PRESS_AREA, {.input = false, .event_mdown = [scene, next] { HideAttached(scene, next); }});
  ShowAttached(scene, PhraseRow(phrase).func_start);
}

}  // namespace

bool IsPhrase(int number) { return number <= static_cast<int>(dialog->phrases.size()); }
Phrase& PhraseRow(int number) { return dialog->phrases.at(static_cast<size_t>(number) - 1); }
std::string ChoiceText(int question, int id) { return TextOf(question) + "_question_" + std::to_string(id); }

void ShowPhrase(int number) {
  if (!dialog->running) return;
  if (!IsPhrase(number)) return End();
  StopAudio("voc", VoiceOf(dialog->current));
  dialog->current = number;
  dialog->next.reset();
  StopAllLips();
  auto& row = PhraseRow(number);
  if (row.type == Phrase::say) WaitForPress(number);
  else if (row.type == Phrase::attach) AttachScene(number);
  else OfferChoices(number);
  if (row.type != Phrase::attach) {
    DialogCharacterChangePhrase(TextOf(number), number, row.type != Phrase::say);
    PlayAudio("voc", VoiceOf(number));
  }
  auto character = row.character;
  bool is_spoken = row.type != Phrase::attach;
  if (auto start = row.func_start; start && is_spoken) start();
  ChangeSpeaker(character);
  if (is_spoken) StartLips(number);
}

void DialogCharacterStart(const std::string& name, std::vector<Phrase> phrases, Callback end, const std::string& figure,
                          bool together) {
  *dialog = {.name = GetObjectName(GetCurrentRoom()) + "_" + name,
             .phrases = std::move(phrases),
             .end = std::move(end),
             .figure = figure,
             .together = together,
             .running = true};
  for (auto& phrase : dialog->phrases) {
    for (int id = 0; auto& choice : phrase.versions) choice.id = ++id;
  }
  // Of several, all are seen from the first phrase on.
  for (auto& speaker : Speakers()) Set(speaker, {.alp = double(together)});
  play_screen::InterfaceSetVisible(false);
  BBTHide();
  FadeIn("dlg_" + dialog->name);
  VolumeFadingOn();
  DialogCharacterShow(name, DialogCharacterSkipClick);
  ShowPhrase(1);
  FadeFigure(1, 0);
}

Act Talk(std::string name, std::vector<Phrase> phrases, std::string figure) {
  co_await Until([&](Callback end) { DialogCharacterStart(name, phrases, std::move(end), figure); });
}

void DialogCharacterSkipClick() { End(); }

void DialogCharacterType_attach_end() { Set(PRESS_AREA, {.input = true}); }
