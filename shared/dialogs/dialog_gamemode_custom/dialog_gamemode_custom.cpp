// The player's own game mode: eight switches, and how long hints and skips take. Every change holds at once.
#include <cmath>

#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/game_mode.hpp"

namespace {
constexpr double SHORTEST = 15, LONGEST = 90;

Value& Custom() { return Root()["gamemode_custom"]; }

class CustomModeDialog : public SystemDialog {
 public:
  void Open(const std::string&) override {
    SetFrame(720, 512);
    ShowDialogButtons("gamemode_custom", false, true, false);
    for (auto* name : CUSTOM_SWITCHES) Light(name, Custom()[name].Bool(true));
    for (std::string slider : {"hint", "skip"}) {
      PlaceSlider(slider, (Custom()[slider + "_value"].Number(60) - SHORTEST) * SLIDER_WIDTH / (LONGEST - SHORTEST));
      ShowSeconds(slider);
    }
  }

  void ButtonMouseDown(const std::string& button, const Value& value) override {
    if (button != "check") return Close();
    bool on = !Custom()[value.Text()].Bool(true);
    Custom()[value.Text()] = on;
    Light(value.Text(), on);
  }

  void Close() override {
    SystemDialog::Close();
    UpdateGameMode(GetGameMode());
  }

 private:
  void SliderMoved(const std::string& slider, double x) override {
    Custom()[slider + "_value"] = SHORTEST + (LONGEST - SHORTEST) * x / SLIDER_WIDTH;
    ShowSeconds(slider);
  }
  static void ShowSeconds(const std::string& slider) {
    long seconds = std::lround(Custom()[slider + "_value"].Number(60));
    Set("txt_dialog_gamemode_custom_" + slider + "_value", {.text = std::to_string(seconds)});
  }
};
const DialogClass<CustomModeDialog> custom_mode("gamemode_custom");
}  // namespace
