// The chain of checks at the program start.
#include "shared/start_checks.hpp"

#include "platform/platform.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/profile.hpp"
#include "shared/trace.hpp"

namespace {
struct Checks {
  bool show_window = true;
  bool sound_waits = false;  // for the screen's notice
};
PerLevel<Checks> checks;

void SoundDeviceCheck() {
  LogTrace(NoSoundDevice() ? "SoundDeviceCheck: no device" : "SoundDeviceCheck: ok");
  if (!NoSoundDevice()) return ProfileSet(CurrentProfile());
  EnableShowWindow(false);
  ProfileInit();  // nobody is playing yet
  DialogWindowShow("common", "noaudio");
}
}  // namespace

void CheckForceFullScreen() {
  LogTrace("CheckForceFullScreen");
  EnableShowWindow(true);
  checks->sound_waits = FullScreenWasForced();
  checks->sound_waits ? DialogWindowShow("togglescreen") : SoundDeviceCheck();
}

void GoOnWithStartChecks() {
  if (std::exchange(checks->sound_waits, false)) SoundDeviceCheck();
}

bool is_enabled_show_window() { return checks->show_window; }
void EnableShowWindow(bool on) { checks->show_window = on; }
