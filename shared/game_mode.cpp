// Game mode, performance mode, and the checks of the program start.
#include "shared/game_mode.hpp"

#include "levels/common/audio.hpp"
#include "levels/common/minigame.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/profile.hpp"
#include "shared/rules.hpp"

void UpdateGameMode(int mode) {
  rules::UpdateGameMode(mode);
  Send("Command_Interface_UpdateGameMode", {{"mode", mode == CUSTOM ? CASUAL : mode}, {"realmode", mode}});
}

int GetGameMode() {
  int mode = Root()["gamemode"].Int();
  return mode < CASUAL || mode > CUSTOM ? CASUAL : mode;
}

std::string GameModeName(int mode) {
  constexpr const char* NAMES[] = {"casual", "advanced", "hardcore", "custom"};
  return NAMES[mode];
}

bool CustomSwitch(const char* name) { return GetGameMode() != CUSTOM || Root()["gamemode_custom"][name].Bool(true); }

void UpdatePerformanceMode() { rules::UpdatePerformanceMode(); }

void SaveInterfaceTimers() {
  if (std::string puzzle = CurrentMiniGame(); !puzzle.empty()) EventRecord("win_" + puzzle)["skiptimer"] = ButtonSkipGetTime();
  ProgressCommon()["hinttimer"] = ButtonHintGetTime();
}

void ApplicationClose() {
  if (!IsInMenu()) SaveInterfaceTimers();
  VolumeFadingOff();
}

void ProjectSet() {
  if (MenuParameter().empty()) Log(String("window_title_ce") + ", version " + Config("version") + (IsCheatBuild() ? ", with debug keys" : ""));
}

void SoundDeviceCheck() {
  if (NoSoundDevice() && MenuParameter().empty()) return DialogWindowShow("common", "noaudio");
  ProfileSet(CurrentProfile());
}
