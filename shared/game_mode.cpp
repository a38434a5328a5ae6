// Tells the game of its game mode and its performance mode.
#include "shared/game_mode.hpp"

#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/events.hpp"
#include "shared/names.hpp"
#include "shared/rules.hpp"

// Passes a new mode to the rules and the interface, and answers questions about the mode stored
// under Root()["gamemode"]. Performance news travels over the event bus, one event per room, to
// the objects registered by RestWhenEffectsAreReduced.
void UpdateGameMode(int mode) {
  rules::UpdateGameMode(mode);
  Send("Command_Interface_UpdateGameMode", {{"mode", mode == CUSTOM ? CASUAL : mode}, {"realmode", mode}});
}

int GetGameMode() {
  int mode = Root()["gamemode"].Int();
  // A stored number outside the enum, such as -1 or 7, counts as casual.
  return mode < CASUAL || mode > CUSTOM ? CASUAL : mode;
}

std::string GameModeName(int mode) {
  constexpr const char* NAMES[] = {"casual", "advanced", "hardcore", "custom"};
  // The mode indexes the array directly, so it must lie between CASUAL and CUSTOM.
  return NAMES[mode];
}

std::string GetGameModeDesc() { return GetGameMode() <= ADVANCED ? "casual" : "adv"; }

bool CustomSwitch(const char* name) { return GetGameMode() != CUSTOM || Root()["gamemode_custom"][name].Bool(true); }
bool ModeAllows(const char* help) { return GetGameMode() != HARDCORE && CustomSwitch(help); }

void UpdatePerformanceMode() {
  for (auto& room : LevelRooms()) CallEventHandler("update_performance_mode_" + GetObjectName(room));
}

void RestWhenEffectsAreReduced(const std::string& room, const std::string& object) {
  AddSubscriber("update_performance_mode_" + GetObjectName(room),
                [object] { Set(object, {.active = !EffectsAreReduced()}); });
}

bool EffectsAreReduced() { return GetSettings().performance_mode == 1; }

void ReduceEffects() {
  // Starting from a copy of the current settings leaves all but the performance mode as they were.
  Settings wanted = GetSettings();
  wanted.performance_mode = 1;
  ChangeSettings(wanted);
}
