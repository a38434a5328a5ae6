// What widgets and the engine report, and who answers.
#include "levels/common/help/play_buttons.hpp"
#include "levels/common/help/tutorial.hpp"
#include "levels/common/ways/back_key.hpp"
#include "platform/platform.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/dialogs/dialogs.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/rules.hpp"
#include "shared/start_checks.hpp"
#include "shared/start_options.hpp"
#include "shared/trace.hpp"
#include "shared/usage.hpp"
#include "shared/zones.hpp"

namespace {
// Connects messages from the widgets and the engine to the functions that answer them. MESSAGES
// pairs each message name with its answer, and `subscriptions` walks that table once, while the
// program's globals are being set up, so nobody has to call anything here. Most of the answers
// pass straight on to the buttons, dialogs, zones or tutorial, taking what they need from the
// message's fields, while a few only leave a line in the log. Key presses can also jump by number
// or rewrite the saved progress so that the bonus chapter stands ready to start.
void MakeBonusChapterPlayable() {
  Value& root = Root();
  Value& story = ProgressCommon("std");
  story["gamestart"] = false;
  story["gamewin"] = true;
  root["currentprogress"] = "ext";
  root["progress"]["ext"] = Value::Record();
  ProgressCommon("ext") = {
      {"gamestart", false}, {"gamewin", false}, {"chapter", "levelext"}, {"currentroom", "rm_coast"}, {"hinttimer", 0}};
}

void OnKey(int key) {
  if (!FocusedTextField().empty()) return;  // a name is being typed
  // F1 to F12 become 1 to 12, which relies on their key codes being consecutive: KEY_F3 gives 3.
  if (key >= KEY_F1 && key <= KEY_F12) JumpByKey(key - KEY_F1 + 1);
  // Only in the menu, since it replaces the whole `ext` progress and makes it the current one.
  if (key == 'U' && GetCurrentRoom() == "rm_menu") MakeBonusChapterPlayable();
}

// A change that was refused is told. The options refresh their own lights.
void OnScreenMode(const Value& changed) {
  bool refused = !changed["togglefullscreen"].Bool(true) && !changed["togglewidescreen"].Bool(true);
  LogTrace("screen mode " + std::string(refused ? "refused" : "changed") + ", width " + std::to_string(FieldWidth()));
  // The log line above is written in any case; the dialog needs windows to be enabled, and its
  // second argument follows the option for the wide screen.
  if (refused && is_enabled_show_window()) DialogWindowShow("togglescreen", OptionsTurnWideScreen() ? "wide" : "full");
}

void OnNotification(const Value& message) {
  Log("Notification Panel Clicked. Notification type: " + message["notification_type"].Text());
}

const struct {
  const char* message;
  // A plain function pointer, so a lambda in this table can't capture anything; what an answer
  // needs comes from the message or from global state. Where a row joins two calls with a comma,
  // the left one runs first, so a press is noted before it takes effect.
  void (*answer)(const Value&);
} MESSAGES[] = {
    {"Event_ButtonGuide_Click", [](const Value&) { ReportUsage(Usage::guide_pressed), ButtonGuide_Click(); }},
    {"Event_ButtonHint_Click",
     [](const Value& m) { ReportUsage(Usage::hint_pressed), ButtonHint_Click(m["hint_state"].Bool()); }},
    {"Event_ButtonInfo_Click", [](const Value&) { ButtonInfo_Click(); }},
    {"Event_ButtonReset_Click", [](const Value&) { ButtonReset_Click(); }},
    {"Event_ButtonSkip_Click", [](const Value& m) { NoteSkipPress(), ButtonSkip_Click(m["skip_ready"].Bool()); }},
    {"Event_ButtonLock_Click", [](const Value&) { ButtonLock_Click(); }},
    {"Event_ButtonMap_Click", [](const Value&) { ButtonMap_Click(); }},
    {"Event_ButtonMenu_Click", [](const Value&) { DialogWindowShow("options", "game", true); }},
    {"Event_FrameSubroom_Click", [](const Value&) { CloseSubRoom(), CheaterUpdateSubroom(""); }},
    {"Event_Tutorial_Click", [](const Value& m) { Tutorial_Click(m["button_id"].Text()); }},
    {"Event_PanelNotification_Click", OnNotification},
    {"Event_Level_CheatKeyPressed", [](const Value& m) { OnKey(m["key"].Int()); }},
    {"Event_Application_ToggleFullScreen", OnScreenMode},
    {"Event_Application_Closing", [](const Value&) { rules::ApplicationClose(); }},
    {"Event_Android_BackPressed", [](const Value&) { AndroidBackPressed(); }},
    {"Event_GotoMainMenu", [](const Value&) { Log("[common] Handle_Event_GotoMainMenu"); }},
    {"Event_FullHideWait", [](const Value&) { Log("[common] Handle_Event_FullHideWait"); }},
    {"Event_FullBack", [](const Value&) { Log("[common] Handle_Event_FullBack"); }},
    {"Event_Application_Unpaused", [](const Value&) { Log("[common] Handle_Event_Application_Unpaused"); }},
    {"Event_notEngine_ScriptHub_Script_Error",
     [](const Value& m) { Log("Handle_Script_Error sError = " + TableToString(m)); }},
};

// They last as long as the program.
const std::vector<Subscription> subscriptions = [] {
  // MESSAGES has to stand above this, because globals of one source file are initialized in the
  // order they are written. The vector keeps the Subscription objects for the whole run. A new
  // message needs only a new row in the table.
  std::vector<Subscription> all;
  for (auto& row : MESSAGES) all.emplace_back(row.message, row.answer, Subscription::Of::program);
  return all;
}();
}  // namespace
