// The debug panel: its status lines, its buttons, and the hooks by which the game reaches it.
#include <cstdio>

#include "shared/chapter.hpp"
#include "shared/cheater/bot.hpp"
#include "shared/cheater/cheater.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/cursors.hpp"
#include "shared/events.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace cheater {
namespace {
// Runs a debug panel over the game and keeps its lines in step with what the player sees.
// CheaterReset loads the module first and then calls Init, because the functions the game calls
// ask IsLoaded and do nothing without it. A press on a list's button goes to ButtonDown, which
// leaves at most one list open. The per-level panel state holds the switches and the room last
// reported, and RunWaitingHandlers relies on that room when a button has queued event handlers.
constexpr double FPS_REFRESH = 0.2, SUBROOM_DELAY = 0.625, VOLUME = 0.7;
constexpr double HEIGHT_CUSTOM = 10, HEIGHT_WIDE = 30;  // half a button's; the second is for fingers
const std::string LISTS[] = {"room", "progress", "execute"};

struct Panel {
  std::string currentroom;
  bool onScreen = false, is_ipad = false, sound_is_on = true;
  Subscription alt_f1, keys;
};
PerLevel<Panel> panel;

// One flag drives all three properties, so a hidden panel takes no presses either.
void HandleAltF1() {
  bool shown = panel->onScreen = !panel->onScreen;
  Set("cheater", {.visible = shown, .active = shown, .input = shown});
}

// Starts its own timer again at the end of each run, so a single call from Init keeps the line
// fresh about five times a second.
void ShowFPS() {
  char line[64];
  std::snprintf(line, sizeof line, "fps: %.1f; draws: %d;", FrameRate(), DrawCalls());
  Set("txt_cheater_current_fps", {.text = line});
  StartTimer("tmr_cheater_fps", FPS_REFRESH, ShowFPS);
}

void ShowVersion() {
  auto version = [](const char* key) { return Config(key).empty() ? "unknown" : Config(key); };
  Set("txt_cheater_current_version", {.text = "ver: " + version("engine_version") + " / " + version("version")});
}

void HeightChange() {
  // Each back is centred at h and reaches h to either side, so one edge stays at 0 while the other
  // moves from 20 to 60.
  double h = panel->is_ipad ? HEIGHT_WIDE : HEIGHT_CUSTOM;
  for (auto& list : LISTS) {
    Set("spr_cheater_" + list + "_back", {.scale_y = h});
    Set("cheater_" + list + "_back", {.pos_y = h});
    Set("cheater_" + list + "_list", {.pos_y = h + 10});
  }
  for (std::string button : {"progress_check", "console_clear", "console_keyboard"}) {
    // Here the edge nearest to zero stays at -10 for both heights: -20 + 10, or -40 + 30.
    Set("spr_cheater_" + button, {.scale_y = h});
    Set("cheater_" + button, {.pos_y = -h - 10});
  }
  Set("spr_cheater_but", {.pos_y = h, .scale_y = h});
  Set("obj_cheater_tools", {.pos_y = 2 * h - HEIGHT_CUSTOM});
  Set("cheater_buttons", {.pos_y = h - 10});
}

void ChangeMode() {
  panel->is_ipad = !panel->is_ipad;
  HeightChange();
}

// Switching on sets the four channels to 0.7, whatever volume they had before.
void SoundOnOff() {
  panel->sound_is_on = !panel->sound_is_on;
  for (auto channel : {Channel::sfx, Channel::env, Channel::soundtrack, Channel::voice})
    SetChannelVolume(channel, panel->sound_is_on ? VOLUME : 0);
}

void ChangePetState() {
  std::string chapter = ProgressCommon()["chapter"].Text();
  // In level1 there is no pet to switch until get_pet is done.
  if (ProgressType() == "scr" || (chapter == "level1" && !IsEventDone("get_pet"))) return;
  // Where the table has no record of the event, one is made as already done, so that the next line
  // has a choice to flip.
  if (!ProgressTable().Has("get_pet")) ProgressTable()["get_pet"] = {{"choice", false}, {"done", 1}};
  EventRecord("get_pet")["choice"] = !HasPet();
  // Both events are only queued here; nothing reacts until RunWaitingHandlers, which must
  // therefore come last.
  AddSubscribersToQueue("beg_" + chapter);
  AddSubscribersToQueue("get_pet");
  RunWaitingHandlers();
}

// Closes a list by pressing its button a second time. It can stop at the first visible one, since
// ButtonDown shows no two together.
void Close() {
  for (auto& list : LISTS)
    if (Get("cheater_" + list + "_list").visible) return ButtonDown(list);
}

void InitButtons() {
  Set("cheater_close", {.event_mdown = Close});
  Set("spr_cheater_mode_back", Button(ChangeMode, FACE_RED));
  Set("spr_cheater_skip_back", Button(SkipVideo, FACE_RED));
  Set("spr_cheater_sound_back", Button(SoundOnOff, FACE_RED));
  Set("spr_cheater_pet_back", Button(ChangePetState, FACE_RED));
  for (auto& list : LISTS) {
    Set("spr_cheater_" + list + "_back", Button([list] { ButtonDown(list); }, FACE_RED));
    // The menu has no chapter, so only the console list is offered there.
    bool offered = list == "execute" || !IsInMenu();
    Set("cheater_" + list, {.visible = offered, .input = offered});
  }
}

void Init() {
  Attach("cheater", "zv_application");
  InitButtons();
  InitLists();
  InitReviewMode();
  InitKeyboard();
  // Must come before OstrelInit, which sizes the tool entries by the scale set here on
  // spr_cheater_but: a scale_y of 10 gives entries 20 high.
  HeightChange();
  ShowVersion();
  ShowFPS();
  CheaterUpdateRoom(GetCurrentRoom());
  panel->alt_f1 = Subscription("Event_AltF1", [](const Value&) { HandleAltF1(); });
  panel->keys = Subscription("Event_Cheater_KeyPressed", [](const Value& pressed) { HotKey(pressed["key"].Int()); });
  OstrelInit();
  BotInit();
}
}  // namespace

bool IsLoaded() { return FindModule("mod_cheater"); }

// IsLoaded is asked at each call and not when the operation is built, because operations are
// globals and exist before the module is loaded.
Operation Offer(std::string_view name, std::function<void(const Value&)> call) {
  return Operation("cheater." + std::string(name), [call](const Operation::Arguments& arguments) {
    if (IsLoaded()) call(arguments);
  });
}

void Tint(std::string_view object, Rgb colour) {
  Set(object, {.color_r = colour.r, .color_g = colour.g, .color_b = colour.b});
}

void DelayFunc(const std::string& timer, double seconds, Callback end) {
  Create(Kind::timer, timer, "zv_level");
  StartTimer(timer, seconds, [timer, end] {
    // The timer goes first, so that end may start a delay under the same name; stacker does so and
    // gives up if the timer still exists.
    Delete(timer);
    end();
  });
}

// Hovering changes only the red part of the colour. The blue part belongs to ButtonDown, which
// marks the open list with it.
Props Button(Handler press, double red) {
  auto look = [](Cursor cursor, double color_r) {
    return Handler([=](const PointerEvent& on) { ShowCursor(cursor), Set(on.sender, {.color_r = color_r}); });
  };
  return {.event_mdown = press, .event_menter = look(CURSOR_HAND, 0), .event_mleave = look(CURSOR_DEFAULT, red)};
}

void ButtonDown(const std::string& pressed) {
  // Has to be read before the loop below changes the visibility it depends on.
  bool opens = !Get("cheater_" + pressed + "_list").visible;
  Set("cheater_close", {.input = opens});
  if (opens) pressed == "room" ? ShowRooms() : pressed == "progress" ? ShowProgress() : ShowConsole();
  for (auto& list : LISTS) {
    bool shown = opens && list == pressed;
    Set("cheater_" + list + "_list", {.visible = shown, .input = shown});
    Set("spr_cheater_" + list + "_back", {.color_b = shown ? 0 : 1});
  }
}

void SkipVideo() {
  auto* overlay = FindModule<Widget>(InterfaceWidget_DialogVideo.name);
  if (overlay && Get(overlay->Name()).input) overlay->Dismiss();
}

// Goes from the room inwards. The sub-room and the close-up are looked up after the room's
// handlers have run, since those may have changed them.
void RunWaitingHandlers() {
  if (panel->currentroom.empty()) panel->currentroom = GetCurrentRoom();
  CallRoomEventHandlers(std::string(panel->currentroom));  // a handler may lead to another room
  if (IsInSubRoom()) CallRoomEventHandlers(GetCurrentSubRoom());
  if (!GetCurrentInv().empty()) CallRoomEventHandlers(GetObjectName(GetCurrentInv()));
}
}  // namespace cheater

using namespace cheater;

void CheaterReset() {
  if (!IsCheatBuild()) return;
  LoadModule("shared/cheater/mod_cheater");
  Init();
}

void CheaterUpdateRoom(const std::string& room) {
  if (!IsLoaded()) return;
  // An empty name keeps the last known room and just clears the sub-room line.
  if (!room.empty()) panel->currentroom = room;
  Set("txt_cheater_current_room", {.text = panel->currentroom});
  Set("txt_cheater_current_subroom", {.text = ""});
}

void CheaterUpdateSubroom(const std::string& zone) {
  // The zone's name is copied into the callback, which runs 0.625 s later, when the caller's
  // string may be gone.
  if (IsLoaded())
    StartTimer("tmr_cheater_subroom", SUBROOM_DELAY, [zone] { Set("txt_cheater_current_subroom", {.text = zone}); });
}

void CheaterLock(bool locked) {
  if (IsLoaded()) Tint("spr_cheater_current_lock", locked ? Rgb{1, 0, 0} : Rgb{0, 1, 0});
}

void CheaterStep() {
  if (IsLoaded()) ProgressStep();
}
