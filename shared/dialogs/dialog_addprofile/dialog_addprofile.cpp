// A new player gives a name.
#include "levels/common/audio.hpp"
#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/profile.hpp"

namespace {
constexpr size_t LONGEST_NAME = 10;
const std::string FIELD = "ted_dialog_addprofile";

std::string DefaultName() {
  if (Language() == "fr") return "JOUEUR";
  return Language() == "de" ? "SPIELER" : "PLAYER";
}

void Flash(const std::string& key) {
  PlayAudio("sfx", "click_menu");
  Animate("wnd_dialog_addprofile_" + key, Key::color_rgb, {{0, 1}, {0.15, 0.6}, {0.3, 1}});
}

class AddProfileDialog : public SystemDialog {
 public:
  void Open(const std::string& mode) override {
    SetFrame(720, 480);
    Set(FIELD, {.text = DefaultName()});
    untouched_ = true;
    must_give_ = mode == "new";
    ShowDialogButtons("addprofile", !must_give_, must_give_, !must_give_);
  }

  void ButtonMouseDown(const std::string& button, const Value&) override { button == "right" ? Close() : Create(); }

  void Close() override {
    if (!Profiles().empty()) SystemDialog::Close();
  }

  void ButtonTap(const std::string& letter) {
    Flash(letter);
    EmptyFirst();
    std::string name = Get(FIELD).text;
    if (name.size() >= LONGEST_NAME) return;
    Set(FIELD, {.text = name + (name.empty() ? std::string(1, char(std::toupper(letter[0]))) : letter)});
  }

  void BackspaceTap() {
    Flash("backspace");
    if (untouched_) return EmptyFirst();
    FocusTextField(FIELD);
    KeyPress(8);
  }

  // The name that stands there is only a proposal.
  void EmptyFirst() {
    if (std::exchange(untouched_, false)) Set(FIELD, {.text = ""});
  }

 private:
  void Create() {
    std::string name = ProfileNameTrim(Get(FIELD).text);
    if (name.empty()) return DialogWindowShow("common", "emptyfield", true);
    if (!AddProfile(name)) return DialogWindowShow("common", "existprofile", true);
    ProfileSet(name, true);
    SystemDialog::Close();
    if (!must_give_ || FindModule("dialog_profile")) RefreshProfileList();
  }

  bool untouched_ = true, must_give_ = true;
};
const DialogClass<AddProfileDialog> add_profile("addprofile");

AddProfileDialog* Shown() { return FindModule<AddProfileDialog>("dialog_addprofile"); }
const Operation operations[] = {
    {"addprofile.ButtonTap", +[](std::string letter) { Shown()->ButtonTap(letter); }},
    {"addprofile.BackspaceTap", +[] { Shown()->BackspaceTap(); }},
    {"addprofile.FieldDown", +[] { Shown()->EmptyFirst(); }},
};
}  // namespace
