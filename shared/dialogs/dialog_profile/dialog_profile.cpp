// Who is playing: choosing, adding and deleting players.
#include <algorithm>

#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/profile.hpp"
#include "shared/trace.hpp"

namespace {
constexpr int ROWS = 6;

std::string Row(const char* prefix, int n) {
  return std::string(prefix) + "_dialog_profile_names_" + std::to_string(n);
}

class ProfileDialog : public SystemDialog {
 public:
  void Open(const std::string&) override {
    DefineQuestion(
        "delprofile", [this] { DeleteSelected(); }, [] {});
    SetFrame(640, 470);
    auto names = Profiles();
    for (auto& name : names) LogTrace("profile " + name);
    for (int n = 1; n <= ROWS; ++n) {
      std::string name = n <= int(names.size()) ? names[size_t(n - 1)] : "";
      Set(Row("txt", n), {.input = !name.empty(), .text = name});
      if (!name.empty() && name == CurrentProfile()) selected_ = n;
    }
    Select(selected_);
    Allow("dialog_profile_button_center", names.size() < ROWS);
  }

  void ButtonMouseDown(const std::string& button, const Value& value) override {
    if (button == "name") Select(value.Int());
    if (button == "left") Choose();
    if (button == "center") LogTrace("profile: a new one"), DialogWindowShow("addprofile", "add", true);
    if (button != "right") return;
    FillQuestion("delprofile", {SelectedName()});
    DialogWindowShow("common", "delprofile", true);
  }

 private:
  void Select(int n) {
    selected_ = std::clamp(n, 1, ROWS);
    Set("spr_dialog_profile_current_name", {.pos_y = Get(Row("obj", selected_)).pos_y});
  }
  std::string SelectedName() const { return Get(Row("txt", selected_)).text; }

  void Choose() {
    std::string name = SelectedName();
    Close();
    ProfileSet(name);
  }

  void DeleteSelected() {
    DeleteProfile(SelectedName());
    selected_ = 1;
    if (Profiles().empty()) DialogWindowShow("addprofile", "new", true);
    else ProfileSet(CurrentProfile());
    Open("");
  }

  int selected_ = 1;
};
const DialogClass<ProfileDialog> profile("profile");
}  // namespace

void RefreshProfileList() {
  if (auto* list = FindModule<ProfileDialog>("dialog_profile")) list->Open("");
}
