// What a press on the play screen's buttons means for the game.
#include "levels/common/help/play_buttons.hpp"

#include "levels/common/delay.hpp"
#include "levels/common/help/hints.hpp"
#include "levels/common/help/map.hpp"
#include "levels/common/puzzle/puzzle.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/trace.hpp"
#include "shared/zones.hpp"

namespace {
// Answers the presses on the play screen's buttons. The hint has the longest way: it checks mode
// and charge, lets the room and the task panels answer first, then takes the event from
// FindNextTask and points at the next step toward it, or offers to go to its room. Skip, reset and
// info act on the current puzzle and do nothing without one. Map and guide hide the thought text
// and hold the shared delay.
PerLevel<std::string> offered_task;  // the go-there dialog is open for it

// Everything that is done in the room on screen or in a scene that its row names.
void PointInRoom(const std::string& event, const HintRow& row) {
  std::string zone = GetCurrentSubRoom(), prefix = GetObjectPrefix(GetCurrentRoom());
  bool is_open = !zone.empty() && (zone == row.subzz || (zone == row.zz && row.subzz.empty()));
  // A task in a subzone is reached one press at a time: with nothing open the zone's gate is
  // marked, in the zone the subzone's gate, and in the subzone the task itself. If some other zone
  // is open, its close button is marked first.
  if (is_open || (zone.empty() && (row.zz.empty() || prefix == "mg" || prefix == "ho"))) PointAtTask(event);
  else if (!zone.empty() && zone == row.zz) PointAt(row.subzz_gate);
  else if (!zone.empty()) PointAt(std::string(ZONE_CLOSE_BUTTON) + zone);
  else PointAt(row.zz_gate);
  DeployInvHide();
}

void PointInCloseUp(const std::string& event, const HintRow& row) {
  if (GetCurrentInv() == row.zz) return PointAtTask(event);
  DeployInvHide();
  PointAt(row.zz_gate);
}

void OfferToGoThere(const std::string& event, const HintRow& row) {
  // Another press while the dialog is open does nothing; its callback clears the event and lets
  // the next offer through.
  if (!offered_task->empty()) return;
  *offered_task = event;
  DeployInvHide();
  CloseSubRoomAll();
  DialogHintShow(row.room, [] { offered_task->clear(); });
}

void MarkUsed(const std::string& win, const char* button) {
  // Only a row that is already in the table is marked, so a room without one doesn't get a new row
  // here.
  if (Value& table = ProgressTable(); table.Has(win)) table[win][button] = true;
}
}  // namespace

void ButtonHint_Click(bool charged) {
  if (!ModeAllows("hint")) return DialogShow("hnt_hardcore");
  if (!charged) return DialogShow("hnt_not_ready");
  PlayAudio("sfx", "teleport");
  std::string room = GetCurrentRoom();
  // A room that answers true ends this press before anything is marked or spent; the callback it
  // was given runs the click again as charged.
  if (Room* module = FindRoom(room); module && module->BringHintIntoView([] { ButtonHint_Click(true); })) return;
  MarkUsed("win_" + GetObjectName(room), "hint_clk");
  if (GetObjectPrefix(room) == "ho") {
    if (!TaskPanelGetHoHint()) return;
    TaskPanelHoHintShow();
    return ButtonHintSpend();
  }
  if (TaskMiniPanelGetHoHint()) {
    MarkUsed("win_" + GetObjectName(GetCurrentSubRoom()), "hint_clk");
    TaskMiniPanelHoHintShow();
    return ButtonHintSpend();
  }
  std::string event = FindNextTask();
  if (event.empty()) return LogTrace("[common_impl][ButtonHint_Click] : Last progress name or error.");
  Log("[ H ] Hint show for < " + event + " >. ");
  // FindNextTask names only events that have a hint row, so [] finds it and adds nothing.
  const HintRow row = HintRows()[event];
  if (row.room == IN_CLOSE_UP) PointInCloseUp(event, row);
  else if (row.room == room || row.zz == room) PointInRoom(event, row);
  else if (row.room == "int_pet") PointAtTask(event);
  else OfferToGoThere(event, row);
}

// The buttons of a puzzle are still sliding away when it is gone.
void ButtonSkip_Click(bool charged) {
  if (!CurrentPuzzle()) return;
  if (!ModeAllows("skip")) return DialogShow("str_skip_hardcore");
  if (!charged) return DialogShow("hnt_not_ready");
  PlayAudio("sfx", "skip_mg");
  // The event's name is read before Skip, after which the puzzle may be over.
  MarkUsed(CurrentPuzzle()->Event(), "skip_clk");
  CurrentPuzzle()->Skip();
  ButtonSkipSpend();
}

void ButtonReset_Click() {
  if (!CurrentPuzzle()) return;
  PlayAudio("sfx", "reset_mg");
  CurrentPuzzle()->Reset();
}

void ButtonInfo_Click() {
  if (!CurrentPuzzle()) return;
  DialogShow(CurrentPuzzle()->RulesText());
  PlayAudio("sfx", "info_mg");
}

void ButtonMap_Click() {
  PlayAudio("sfx", "map_open");
  CloseSubRoomAll();
  DeployInvHide();
  BBTHide();  // also the thought that comes next
  MapSetTask();
  MapShow();
  HoldDelay(true);
}

void ButtonGuide_Click() {
  Click();
  BBTHide();
  HoldDelay(true);
  StrategyGuideShow();
}

void ButtonLock_Click() {
  // The setting is turned first and then read back, so Root stores what is now in force.
  InventoryAutoHideSet(!InventoryAutoHideGet());
  Root()["inventory_autohide"] = InventoryAutoHideGet();
}
