// The engine's life: start, ticks, level switches, end.
#include "platform/run/engine.hpp"

#include <mutex>
#include <random>

#include "platform/data/json_file.hpp"
#include "platform/data/message.hpp"
#include "platform/data/paths.hpp"
#include "platform/data/settings.hpp"
#include "platform/data/storage.hpp"
#include "platform/data/strings.hpp"
#include "platform/pointer/drag.hpp"
#include "platform/run/device.hpp"
#include "platform/run/heap.hpp"
#include "platform/run/loading.hpp"
#include "platform/scene/missing.hpp"
#include "platform/scene/module.hpp"
#include "platform/scene/object.hpp"
#include "platform/screen/cursor.hpp"
#include "platform/screen/sound.hpp"
#include "platform/screen/window.hpp"
#include "platform/time/clip_file.hpp"
#include "platform/time/timeline.hpp"

namespace {
struct LevelRequest {
  std::string level, parameter;
};

void (*start_level)(std::string_view, std::string_view) = nullptr;
std::optional<LevelRequest> asked_for;
bool running = false, loading = false, loading_picture = false;
double time_scale = 1, seconds_run = 0;
std::mt19937 random_numbers;

// The engine's own layers; everything else comes from the game.
void MakeLayers() {
  struct Layer {
    const char *name, *parent;
    double z;
  };
  const Layer LAYERS[] = {
      {"zv_application", "", 0},
      {"zv_level", "zv_application", 0},
      {"zv_level_internal", "zv_level", 0},
      {"zv_interface", "zv_level", 10},
      {"zv_interface_internal", "zv_interface", 0},
      {"zv_interface_transporter", "zv_interface", 666},
      {"zv_cheat_highlight", "", 0},
      {"room_hub", "", 0},
      {"zv_rooms_hub", "", 0},
  };
  for (auto& layer : LAYERS) {
    Create(Kind::obj, layer.name);
    Set(layer.name, {.pos_z = layer.z});
    if (*layer.parent) Attach(layer.name, layer.parent);
  }
}

void EndLevel() {
  ForgetPointer();
  DropAllRuns();
  EndModules();
  DeleteAllObjects();
  DropAllRuns();  // what went may have begun something
  ForgetCursors();
}

void StartLevel(const LevelRequest& request) {
  SetLevelPaused(false);
  SetDragMode(true);  // a puzzle that is won may leave its level without switching it back
  MakeLayers();
  LoadStrings();
  if (std::exchange(loading_picture, false)) ShowLoadingPicture();
  loading = true;
  if (start_level) start_level(request.level, request.parameter);
  loading = false;
}

void SwitchNow() {
  LevelRequest request = *std::exchange(asked_for, {});
  if (RootIsProfiles()) StoreRoot();
  KeepRootForNextLevel();
  FadeOutForLevelSwitch();
  EndLevel();
  TidyHeap();
  StartLevel(request);
}

void Close(bool store) {
  if (!std::exchange(running, false)) return;
  StopAdvancing();
  if (!store) return;
  Send("Event_Application_Closing");
  if (RootIsProfiles()) StoreRoot();
  StoreSettings();
}

void FollowMessages() {
  Answer("Request_Level_IsLoading", [](const Value&) { return Value{{"loading", LevelIsLoading() ? 1 : 0}}; });
  Answer("Command_Level_CanShowLoading", [](const Value& parameters) {
    loading_picture = parameters["visible"].Bool(true);
    return Value();
  });
  FollowScreenSettings();
}
}  // namespace

void StartEngine(const StartOptions& options) {
  SetRandomSeed(options.seed ? *options.seed : std::random_device()());
  if (!Config("start.from").empty()) SpareThePlayersData();  // it rewrites the story
  if (options.window && IsOpenElsewhere()) return SayItIsOpen();
  OpenStorage();
  ReadSettings();
  static std::once_flag first_start;
  std::call_once(first_start, [] {
    FollowMessages();
    CheckClipFiles();
  });
  OpenSound(options.sound);
  ForceFullScreenIfNeeded(options.window);
  if (options.window && !OpenWindow()) return;
  AllowWritingBesideFrames(options.window);
  running = true;
  StartLevel({});
}

void StopEngine() {
  running = false;
  asked_for.reset();
  AllowWritingBesideFrames(false);
  EndLevel();
  ForgetNames();
  CloseWindow();
  CloseSound();
}

bool Running() { return running; }

void Tick(double seconds) {
  if (!running) return;
  seconds_run += seconds;
  if (!asked_for) AdvanceTime(seconds);
  FinishAnimations();
  if (!asked_for && running) UpdatePointer();
  if (asked_for && running) SwitchNow();
}

double SecondsRun() { return seconds_run; }

void OnLevelStart(void (*start)(std::string_view, std::string_view)) { start_level = start; }

void SwitchLevel(std::string_view level, std::string_view parameter) {
  asked_for = {std::string(level), std::string(parameter)};
  SilenceLevelSubscriptions();
  StopAdvancing();
}

bool LevelIsLoading() { return loading || asked_for; }
void PauseLevel() { SetLevelPaused(true); }
void ResumeLevel() { SetLevelPaused(false); }
void CloseApplication() { Close(true); }
void AbortApplication() { Close(false); }

int Random(int from, int to) { return std::uniform_int_distribution(from, std::max(from, to))(random_numbers); }
void SetRandomSeed(unsigned seed) { random_numbers.seed(seed); }

int FieldWidth() { return GetSettings().widescreen ? 1366 : 1024; }
bool IsCheatBuild() { return Config("cheats") == "1"; }
bool IsEditorBuild() { return Config("editor") == "1"; }

void SetTimeScale(double scale) { time_scale = scale; }
double TimeScale() { return time_scale; }
