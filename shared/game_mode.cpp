// Game mode, performance mode, and the checks of the program start.
#include "shared/game_mode.hpp"

#include "levels/common/sound/audio.hpp"
#include "levels/common/puzzle/minigame.hpp"
#include "levels/common/progress.hpp"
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
  std::string win = "win_" + CurrentMiniGame();
  if (IsEventStart(win) && !IsEventDone(win)) EventRecord(win)["skiptimer"] = ButtonSkipGetTime();
  ProgressCommon()["hinttimer"] = ButtonHintGetTime();
}

void ApplicationClose() {
  if (!IsInMenu()) SaveInterfaceTimers();
  VolumeFadingOff();
}

void ProjectSet() {
  if (!MenuParameter().empty()) return;
  const std::string LINE(92, '*');
  Log(LINE);
  Log("Project < " + String("window_title_ce") + " > version: " + Config("version") + " ( " +
      (IsCheatBuild() ? "CHEATER" : "NONE") + " ).");
  Log(LINE);
}

void SoundDeviceCheck() {
  if (NoSoundDevice() && MenuParameter().empty()) {
    ProfileInit();  // nobody is playing yet
    return DialogWindowShow("common", "noaudio");
  }
  ProfileSet(CurrentProfile());
}
