// From hint rows, gates and task lists to the next press or drag.
#include "shared/cheater/way.hpp"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>

#include "levels/common/help/hints.hpp"
#include "levels/common/puzzle/puzzle.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/tasks.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// A second gate to the same room ends in a digit, and so does a room that a later chapter visits again.
std::string_view WithoutDigits(std::string_view name) {
  // "rm_hall2" becomes "rm_hall". If the name is all digits, find_last_not_of gives npos, adding 1
  // makes it 0, and the result is empty.
  return name.substr(0, name.find_last_not_of("0123456789") + 1);
}

// Out of a room of rewards, back to the chapter beneath it.
std::string BackButton() {
  std::string button = "obj_" + GetObjectName(GetBonusRm()) + "_btn_";
  return button + (Exists(button + "exit") ? "exit" : "close");
}

// The first gate of the shortest way. Only the room on screen shows which of its gates are open; beyond it the way
// leads through rooms that were entered before.
std::string GateTowards(const std::string& goal) {
  if (!GetBonusRm().empty()) return BackButton();
  // For each room reached, the gate to take out of the current one. It also marks rooms as
  // visited, and the current room is entered at once so that the search never returns to it.
  std::map<std::string, std::string> first_gate{{GetCurrentRoom(), ""}};
  // Rooms are taken in the order they were found, so the first way to reach the goal passes the
  // fewest gates.
  for (std::deque<std::string> ahead{GetCurrentRoom()}; !ahead.empty(); ahead.pop_front())
    for (auto& room : LevelRooms())
      for (auto& gate : GatesBetween(ahead.front(), room)) {
        bool is_first = ahead.front() == GetCurrentRoom();
        if (first_gate.contains(room) || (is_first && !TakesInput(gate))) continue;
        // Rooms further off inherit the gate of the room they were reached from, since only the
        // first step can be pressed now.
        first_gate[room] = is_first ? gate : first_gate[ahead.front()];
        // An empty goal accepts the first room whose name starts with "rm_". The check comes
        // before the one below, so the goal itself need not have been entered yet.
        if (room == goal || (goal.empty() && room.starts_with("rm_"))) return first_gate[room];
        if (IsEventDone("opn_" + GetObjectName(room))) ahead.push_back(room);
      }
  return "";
}

std::string GateOfZone(const std::string& zone, const std::string& outer) {
  // A gate named in the hint rows wins over the one built from the naming rule, which is the
  // fallback.
  for (auto& [event, hint] : HintRows()) {
    if (hint.zz == zone) return hint.zz_gate;
    if (hint.subzz == zone) return hint.subzz_gate;
  }
  return GateName(outer, zone);
}

// In a scene that scrolls sideways: the arrow that brings a thing in between the arrows.
std::optional<Move> ScrollTowards(const std::string& object) {
  constexpr double CLEAR = 400;
  std::string arrows = "obj_" + GetObjectName(GetCurrentRoom()) + "_arrow_";
  if (!Exists(arrows + "lft") || !IsBelow(object, GetCurrentRoom())) return {};
  double aside = PositionOnField(object).x - 512;
  std::string arrow = arrows + (aside < 0 ? "lft" : "rgt");
  // A thing at x = 800 is 288 from the middle and needs no scrolling; one at 1000 is 488 away and
  // asks for the right arrow. An arrow that takes no input gives no move, so the caller goes on
  // without scrolling.
  if (std::abs(aside) <= CLEAR || !TakesInput(arrow)) return {};
  return Move{arrow};
}

// What can be carried goes to the next spot; else every spot wants a press.
std::vector<Move> MovesOf(const HoHint& hint) {
  // There must be at least one spot, as the last one decides whether to scroll.
  auto& spots = hint.spots;
  if (auto scroll = ScrollTowards(spots.back().object)) return {*scroll};
  if (spots.size() > 1 && Get(spots[0].object).drag) return {{spots[0].object, spots[1].object}};
  std::vector<Move> presses;
  for (auto& spot : spots) presses.push_back({spot.object});
  return presses;
}

Move MoveOf(const HintRow& hint) {
  // The order decides: the pet's place comes first if there is a pet, then a thing to pick up,
  // then an item to use. Where a pet is wanted but there is none, no item is carried and use_place
  // is simply pressed.
  if (!hint.pet_place.empty() && HasPet()) return {PetGetHintObj("cat"), hint.pet_place};
  if (!hint.get_obj.empty()) return {hint.get_obj};
  if (!hint.inv_obj.empty() && hint.pet_place.empty()) return {hint.inv_obj, hint.use_place};
  return {hint.use_place};
}
}  // namespace

// From "rm_hall" to "rm_attic" the gate is "grm_hall_attic".
std::string GateName(const std::string& from, const std::string& to) {
  return "g" + GetObjectPrefix(to) + "_" + GetObjectName(from) + "_" + GetObjectName(to);
}

std::vector<std::string> GatesBetween(const std::string& from, const std::string& to) {
  std::string name = GateName(from, to), plain(WithoutDigits(name));
  // A name without final digits is in the list twice, so the result may hold one gate two times
  // and its size is no count of gates.
  std::vector<std::string> gates{name, plain, plain + "2"};
  std::erase_if(gates, [](auto& gate) { return !Exists(gate); });
  return gates;
}

Whereabouts Here() {
  std::string close_up = GetCurrentInv();
  return {GetCurrentRoom(), GetListSubRoom(), close_up.empty() ? "" : GetObjectName(close_up)};
}

Whereabouts WhereToDo(std::string_view event) {
  auto found = HintRows().find(event);
  // Without a hint row, an "opn_" event leads to the room it opens, and any other to the room of
  // its progress row, which must exist.
  if (found == HintRows().end()) {  // it happens when one comes
    for (auto& room : LevelRooms())
      if (event == "opn_" + GetObjectName(room)) return {room};
    return {FindProgressRow(event)->room};
  }
  const HintRow& hint = found->second;
  // The room stays empty, which MoveTowards reads as any room of the story.
  if (hint.room == IN_CLOSE_UP) return {.room = "", .close_up = hint.zz_gate};
  if (FindRoom(hint.zz)) return {hint.zz};
  Whereabouts place{FindRoom(hint.room) ? hint.room : ""};
  // The outer zone must come before the inner one, because MoveTowards compares the lists from the
  // front.
  for (auto& zone : {hint.zz, hint.subzz})
    if (!zone.empty()) place.zones.push_back(zone);
  return place;
}

// Gives one step at a time and is to be asked again after each. It first leaves what is in the
// way, then changes rooms, then goes inwards; no value means that the place is reached.
std::optional<Move> MoveTowards(const Whereabouts& place) {
  Whereabouts here = Here();
  bool in_story = here.room.starts_with("rm_") && GetBonusRm().empty();
  bool in_room = place.room.empty() ? in_story : here.room == place.room;
  if (!here.close_up.empty() && !(in_room && here.close_up == place.close_up))
    return Move{std::string(CLOSE_UP_CLOSE_BUTTON)};
  // With zones a, b open and a, c wanted, the lists part at b. So b is closed now, and the next
  // call finds c still to be entered.
  auto [astray, next] = std::ranges::mismatch(here.zones, place.zones);
  if (astray != here.zones.end()) return Move{std::string(ZONE_CLOSE_BUTTON) + here.zones.back()};
  if (!in_room) return Move{GateTowards(place.room)};
  if (next != place.zones.end()) {
    // The gate lies in the innermost open zone, or in the room if none is open. If it is out of
    // view, scrolling comes first.
    std::string gate = GateOfZone(*next, here.zones.empty() ? here.room : here.zones.back());
    return ScrollTowards(gate).value_or(Move{gate});
  }
  if (here.close_up != place.close_up) return Move{place.close_up};
  return {};
}

std::vector<Move> MovesFor(std::string_view event) {
  // An open puzzle comes before everything else, then the task lists on screen, and the event's
  // own hint row last. An event without a row gives no moves.
  if (CurrentPuzzle()) return {{std::string(SKIP_BUTTON)}};
  for (auto& hint : {TaskPanelGetHoHint(), TaskMiniPanelGetHoHint()})
    if (hint) return MovesOf(*hint);
  auto found = HintRows().find(event);
  return found == HintRows().end() ? std::vector<Move>() : std::vector{MoveOf(found->second)};
}

bool SomethingIsUnderWay() {
  // A thing in the transporter counts as flying unless it holds the object being dragged, so the
  // bot's own drag isn't taken for something to wait for.
  bool flies = !Children(InterfaceWidget_Top_Name).empty() ||
               std::ranges::any_of(Children("zv_interface_transporter"),
                                   [](auto& object) { return !IsBelow(DraggedObject(), object); });
  // Outside a sub-room, a room that takes no input is taken to be still changing.
  bool between_rooms = !IsInSubRoom() && !Get(GetCurrentRoom()).input;
  return InputIsLocked() || Get("obj_port_tap_down").input || flies || between_rooms || GetDialogVideoActive();
}

std::vector<std::string> AnswersWanted(bool yes) {
  std::vector<std::string> answers{
      yes ? "dialog_common_button_left" : "dialog_common_button_right",
      "obj_int_blackbartext_transpanent",
      std::string(SKIP_FILM),
      "obj_int_tutorial_buttons_left",
      "obj_int_dialog_task",
      "obj_dialog_transpanent",
      "obj_int_dialog_ho_button",
      "obj_bookroom_clk_voice",  // a page that is read aloud
      "spr_int_dialog_character_choise_1",
      TakesInput("obj_int_dialog_character_input") ? "obj_int_dialog_character_input" : "obj_int_dialog_character_skip",
  };
  // Keeps the order above and drops what can't be pressed now, so the list may come back empty.
  std::erase_if(answers, [](auto& answer) { return !TakesInput(answer); });
  return answers;
}
