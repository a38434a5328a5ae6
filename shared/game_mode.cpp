// Game mode, performance mode, and the checks of the program start.
#include "shared/game_mode.hpp"

#include "levels/common/audio.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/names.hpp"
#include "shared/profile.hpp"
#include "shared/rooms.hpp"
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
  std::string room = GetCurrentRoom();
  if (GetObjectPrefix(room) == "mg") {
    Value& win = EventRecord("win_" + GetObjectName(room));
    if (win["start"].Bool() && !win["done"].Bool()) win["skiptimer"] = ButtonSkipGetTime();
  }
  ProgressCommon()["hinttimer"] = ButtonHintGetTime();
}

void ApplicationClose() {
  if (!IsInMenu()) SaveInterfaceTimers();
  VolumeFadingOff();
}

void CheckForceFullScreen() { SoundDeviceCheck(); }

void SoundDeviceCheck() {
  if (NoSoundDevice() && MenuParameter().empty()) return DialogWindowShow("common", "noaudio");
  ProfileSet(CurrentProfile());
}
