// A new player gives a name.
#include <algorithm>

#include "platform/platform.hpp"
#include "shared/device.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/profile.hpp"
#include "shared/trace.hpp"
#include "shared/usage.hpp"

namespace {
const std::string FIELD = "ted_dialog_addprofile";

std::string DefaultName() {
  std::string name = ios_lang() == "fr" ? "JOUEUR" : ios_lang() == "de" ? "SPIELER" : "PLAYER";
  return std::ranges::count(Profiles(), name) ? "" : name;
}

void Flash(const std::string& key) {
  Click();
  FlashKey("wnd_dialog_addprofile_" + key);
}

class AddProfileDialog : public SystemDialog {
 public:
  void Open(const std::string& mode) override {
    LogTrace("addprofile command = " + mode);
    ReportUsage(Usage::name_asked);
    SetFrame(720, 440);
    Set(FIELD, {.text = DefaultName()});
    is_proposal_ = true;
    FocusTextField(FIELD);  // whoever has a keyboard types at once
    bool must_give = mode == "new";
    ShowDialogButtons("addprofile", !must_give, must_give, !must_give);
  }

  void ButtonMouseDown(const std::string& button, const Value&) override { button == "right" ? Close() : Create(); }

  void Close() override {
    if (!Profiles().empty()) SystemDialog::Close();
  }

  void ButtonTap(const std::string& letter) {
    Flash(letter);
    DropProposal();
    TypeText(Get(FIELD).text.empty() ? std::string(1, char(std::toupper(letter[0]))) : letter);
  }

  void BackspaceTap() {
    Flash("backspace");
    KeyPress(KEY_BACKSPACE);
  }

 private:
  void DropProposal() {
    if (std::exchange(is_proposal_, false)) Set(FIELD, {.text = ""});
  }

  void Create() {
    std::string name = ProfileNameTrim(Get(FIELD).text);
    LogTrace("addprofile name = " + name);
    if (name.empty()) return DialogWindowShow("common", "emptyfield", true);
    if (!AddProfile(name)) return DialogWindowShow("common", "existprofile", true);
    ProfileSet(name, true);
    ReportUsage(Usage::profile_made, name);
    Close();
    RefreshProfileList();
  }

  bool is_proposal_ = true;  // the name that stands there isn't the player's yet
  Subscription typing_{"Event_TextField_Typing", [this](const Value&) { DropProposal(); }};
};
const DialogClass<AddProfileDialog> add_profile("addprofile");

AddProfileDialog* Shown() { return FindModule<AddProfileDialog>("dialog_addprofile"); }
const Operation operations[] = {
    {"addprofile.ButtonTap",
     +[](std::string letter) {
       if (auto* dialog = Shown()) dialog->ButtonTap(letter);
     }},
    {"addprofile.BackspaceTap",
     +[] {
       if (auto* dialog = Shown()) dialog->BackspaceTap();
     }},
};
}  // namespace
