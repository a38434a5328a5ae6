// The options: sound, picture and help. Opened in a chapter, they hold the game still.
#include <map>

#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/cursors.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/rooms.hpp"
#include "shared/rules.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double DARKEST = 0.5;
constexpr std::string_view OVERLAY = "int_dialog_video";
const std::initializer_list<std::string_view> HELD_WIDGETS = {"int_button_hint",         "int_button_skip",
                                                              "int_achievements",        "int_button_collectibles2",
                                                              "int_button_collectibles", "int_button_morph"};

using Volume = double Settings::*;
const std::map<std::string, Volume> VOLUMES = {{"sfx", &Settings::volume_sfx},
                                               {"env", &Settings::volume_env},
                                               {"mus", &Settings::volume_soundtrack},
                                               {"voc", &Settings::volume_voice}};

class OptionsDialog : public SystemDialog {
 public:
  void Open(const std::string& sender) override {
    SetFrame(680, 500);
    PauseCarries(true);
    for (auto& voice : GetAudio("voc")) PauseSound(voice);
    std::string build = BuildNumber().empty() ? "" : " " + BuildNumber();
    Set("txt_dialog_options_info", {.text = String("txt_sub_menu_version") + Config("version") + build});
    SetLabel("txt_dialog_options_button_gamemode_mode", "str_dialog_" + GameModeName(GetGameMode()));
    Scale(false);
    HoldVideo(true);
    if (sender == "gamemode") return;
    from_game_ = sender == "game";
    ShowDialogButtons("options", from_game_, !from_game_, from_game_);
    for (auto& [slider, volume] : VOLUMES) PlaceSlider(slider, GetSettings().*volume * SLIDER_WIDTH);
    PlaceSlider("gamma", (GetSettings().gamma - DARKEST) * SLIDER_WIDTH);
    ShowSwitches();
    if (from_game_) HoldGame(true);
  }

  void ButtonMouseDown(const std::string& button, const Value& value) override {
    if (button == "check") return Turn(value.Text());
    if (button == "gamemode") return DialogWindowShow("gamemode", "options", true);
    if (button == "credits") {
      rules::EnterCredits();
      Click();
    }
    CloseWith(button);
  }

  void Close() override { CloseWith("right"); }
  bool Turns(std::string_view name) const { return turned_ == name; }

 private:
  // A cut-scene waits with everything that sounds.
  static void HoldVideo(bool hold) {
    bool video = GetDialogVideoActive().has_value();
    Set("dialog_options_button_credits", {.alp = double(!video), .visible = !video, .active = !video, .input = !video});
    if (video) hold ? PauseFilm(OVERLAY) : ResumeFilm(OVERLAY);
    if (video && hold) PauseAllSounds();
    if (!hold) ResumeAllSounds();  // also when it has faded out meanwhile
  }

  static void HoldGame(bool hold) {
    for (auto widget : HELD_WIDGETS)
      if (Exists(widget)) Set(widget, {.active = !hold});
    hold ? HoldLevel("options") : ReleaseLevel("options");
  }

  void CloseWith(const std::string& button) {
    PauseCarries(false);
    for (auto& voice : GetAudio("voc")) ResumeSound(voice);
    StoreRoot();
    StoreSettings();
    UpdatePerformanceMode();
    SystemDialog::Close();
    if (button == "left") {
      rules::ApplicationClose();
      ShowCursor(CURSOR_DEFAULT);
      return LevelSwitch("menu", "game");
    }
    if (std::exchange(from_game_, false)) HoldGame(false);
    Scale(true);
    HoldVideo(false);
  }

  void ShowSwitches() {
    const Settings& now = GetSettings();
    Light("fullscreen", now.fullscreen_now);
    Light("widescreen", now.widescreen);
    Light("cursor", !now.system_cursor);
    Light("perfmode", now.performance_mode == 0);
  }

  void Turn(const std::string& name) {
    Settings wanted = GetSettings();
    if (name == "fullscreen") wanted.fullscreen = wanted.fullscreen_now = !wanted.fullscreen_now;
    if (name == "widescreen") wanted.widescreen = !wanted.widescreen;
    if (name == "cursor") wanted.system_cursor = !wanted.system_cursor;
    if (name == "perfmode") wanted.performance_mode = wanted.performance_mode == 0;
    turned_ = name;
    ChangeSettings(wanted);
    turned_.clear();
    ShowSwitches();  // a refused change leaves its light as it was
  }

  void SliderMoved(const std::string& slider, double x) override {
    Settings wanted = GetSettings();
    if (slider == "gamma") wanted.gamma = x / SLIDER_WIDTH + DARKEST;
    else wanted.*VOLUMES.at(slider) = x / SLIDER_WIDTH;
    ChangeSettings(wanted);
  }

  // One hears what one sets.
  void SliderIsDragged(const std::string& slider, bool begins) override {
    if (slider == "gamma") return;
    std::string sample = "common/ad_temp_" + slider;
    begins ? PlayAudio(slider, sample, true) : StopAudio(slider, sample);
  }

  bool from_game_ = false;
  std::string turned_;  // the switch whose change the engine is carrying out
  Subscription screen_{"Event_Application_ToggleFullScreen", [this](const Value&) { ShowSwitches(); }};
};
const DialogClass<OptionsDialog> options("options");
}  // namespace

void RefreshOptions() {
  if (auto* shown = FindModule<OptionsDialog>("dialog_options")) shown->Open("gamemode");
}

bool OptionsTurnWideScreen() {
  auto* shown = FindModule<OptionsDialog>("dialog_options");
  return shown && shown->Turns("widescreen");
}
