// How much help the player wants: before a story begins, or out of the options.
#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/game_mode.hpp"
#include "shared/usage.hpp"

namespace {
class GameModeDialog : public SystemDialog {
 public:
  void Open(const std::string& sender) override {
    SetFrame(720, 512);
    for (int mode = 0; mode < 4; ++mode) HangBelowTitle("txt_dialog_gamemode_" + GameModeName(mode) + "_info");
    bool begins = sender == "newgame";
    ShowDialogButtons("gamemode", !begins, begins, !begins);
    Choose(GetGameMode());
  }

  void ButtonMouseDown(const std::string& button, const Value& value) override {
    if (button != "check") return CloseWith(button);
    for (int mode = 0; mode < 4; ++mode)
      if (value.Text() == GameModeName(mode)) Choose(mode);
    if (chosen_ == CUSTOM) DialogWindowShow("gamemode_custom", "gamemode", true);
  }

  void Close() override { CloseWith(""); }

 private:
  static void HangBelowTitle(const std::string& text) { Set(text, {.pos_y = DrawSize(text).h / 2 + 3}); }

  void Choose(int mode) {
    chosen_ = mode;
    for (int other = 0; other < 4; ++other) {
      Light(GameModeName(other), other == mode);
      Set("anm_dialog_gamemode_" + GameModeName(other) + "_current", {.alp = double(other == mode)});
    }
  }

  void CloseWith(const std::string& button) {
    SystemDialog::Close();
    if (button == "right") return;
    Root()["gamemode"] = chosen_;
    UpdateGameMode(chosen_);
    ReportUsage(Usage::mode_chosen, GameModeName(chosen_));
    if (button == "left") RefreshOptions();
    if (button == "center") BeginStory(Root()["currentprogress"].Text("std"));
  }

  int chosen_ = 0;
};
const DialogClass<GameModeDialog> game_mode("gamemode");
}  // namespace
