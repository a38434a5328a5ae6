// What the bot asks before it acts: which event is next, whether it may act, whether it is stuck, and where to go.
#include <algorithm>

#include "shared/chapter.hpp"
#include "shared/cheater/bot.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/trace.hpp"
#include "shared/zones.hpp"

namespace cheater {
namespace {
Widget* IfUp(WidgetId widget) {
  return Exists(widget.name) && Get(widget.name).input ? FindModule<Widget>(widget.name) : nullptr;
}

// The story opens the room before the other one.
bool BotIsRoomChild(const std::string& room, const std::string& other) {
  for (auto& event : GetProgressNames()) {
    if (event == "opn_" + GetObjectName(room)) return true;
    if (event == "opn_" + GetObjectName(other)) return false;
  }
  return false;
}

bool LeadsBack(const std::string& gate) {
  auto parent = Run().parent_room.find(GetCurrentRoom());
  return parent != Run().parent_room.end() && std::ranges::count(GatesBetween(parent->first, parent->second), gate);
}
}  // namespace

std::string BotGetNextProgresName() {
  for (auto& event : GetProgressNames())
    if (!IsEventDone(event) && !Run().BotNoHintSkips.contains(event)) return event;
  return "";
}

bool BotIsGameLocked() {
  bool locked = InputIsLocked();
  if (Widget* film = IfUp(InterfaceWidget_DialogVideo); film && !locked) {
    locked = true;
    if (Get(SKIP_FILM).input) film->Dismiss();
  } else if (Widget* talk = IfUp(InterfaceWidget_DialogCharacter); talk && !locked) {
    locked = true;
    Run().locked_steps < Bot().BOT_GAME_PRG_REPIATS_COUNT / 2 ? BotMouseClick(SCREEN_CENTRE) : talk->Dismiss();
  }
  Run().locked_steps = locked ? Run().locked_steps + 1 : 0;
  return locked;
}

bool BotIsStepChainLocked(const std::string& event) {
  if (event.empty()) return false;
  int in_a_row = Run().steps.Add(event), in_all = ++Run().steps_made;
  return in_a_row > Bot().BOT_GAME_PRG_REPIATS_COUNT && in_all > Bot().BOT_GAME_PRG_REPIATS_COUNT + 1;
}

std::string BotGetCurrentPlace() { return PlaceOnTop(); }

void BotMakeGateConnections() {
  Value graph = Value::Record();
  for (auto& room : LevelRooms())
    for (auto& other : LevelRooms()) {
      if (!room.starts_with("rm_") || room == other) continue;
      if (GatesBetween(room, other).empty() || !BotIsRoomChild(room, other)) continue;
      graph[room]["childs"].Push(other);
      graph[other]["parent"] = Run().parent_room[other] = room;
    }
  cmn::LogTrace(Value::List(1, graph));
}

bool BotTryGoTo(const Whereabouts& target) {
  auto move = MoveTowards(target);
  if (!move) return false;
  std::string object = move->object.empty() ? GateName(GetCurrentRoom(), target.room) : move->object;
  // The way back often lies under the bar, which the bot keeps open.
  if (!object.starts_with("inv_") || BotInvObjShow(object)) BotTryObjClick(object, LeadsBack(object));
  return true;
}
}  // namespace cheater
