// Turns the rows of a room into hints, handlers, press areas and live actions.
#include "levels/common/rooms/room_table.hpp"

#include <algorithm>

#include "levels/common/help/hints.hpp"
#include "levels/common/help/map.hpp"
#include "levels/common/help/texts.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/rooms/drop.hpp"
#include "levels/common/rooms/notes.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/common/ways/gates.hpp"
#include "platform/platform.hpp"
#include "shared/events.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/lock.hpp"
#include "shared/progress.hpp"
#include "shared/sound/audio.hpp"

namespace {
std::string Or(const std::string& own, std::string derived) { return own.empty() ? derived : own; }

std::string EventOf(const PickRow& pick) { return "get_" + pick.item; }
std::string EventOf(const UseRow& use) { return Or(use.event, "use_" + use.item); }
std::string EventOf(const ClickRow& click) { return Or(click.event, "clk_" + click.zone + "_" + click.name); }
std::string EventOf(const EventRow& row) { return row.event; }

// What one sees once. An item comes or goes at its beginning, the scene changes at its end.
template <class Row>
Act Play(const Row& row, std::string sound) {
  std::string event = EventOf(row);
  BBTHide();  // an earlier refusal is out of date
  CallEventHandler(event + "_inv");
  PlayAudio("sfx", sound);
  if (row.play) {
    Locked input;
    co_await row.play();
  }
  SetEventDone(event);
  CallEventHandler(event + "_loc");
  CallEventHandler(event + "_inv_end");
  CallEventHandler(event + "_zz", row.zone.empty() ? "" : "zz_" + row.zone);
  if (row.then) row.then();
}
}  // namespace

Act PlayRefusal(const Refusal& refusal, std::string text) {
  if (refusal.text) text = refusal.text();
  {
    Locked input;
    if (!refusal.text_last) ShowBbt(text);
    PlayAudio("sfx", refusal.sound);
    co_await refusal.play();
  }
  if (refusal.then) refusal.then();
  if (refusal.text_last) ShowBbt(text);
}

void TableRoom::Init() {
  for (auto& zone : table_.zones) InitZone(zone);
  for (auto& pick : table_.picks) InitPick(pick);
  for (auto& use : table_.uses) InitUse(use);
  for (auto& click : table_.clicks) InitClick(click);
  for (auto& event : table_.events) InitEvent(event);
  if (!table_.morph.empty()) InitMorph();
  std::string opened = "opn_" + table_.name;
  if (!table_.from.empty())
    HintRows()[opened] = {
        .type = HintRow::click, .room = "rm_" + table_.from, .use_place = "grm_" + table_.from + "_" + table_.name};
  AddSubscriber(opened, [this] { VisitMapRoom(table_.name); });
  AddSubscriber(
      "update_performance_mode_" + table_.name,
      [this] { Set("obj_" + table_.name + "_anim", {.active = GetSettings().performance_mode != 1}); }, ModuleName());
}

void TableRoom::PreOpen() {
  if (!table_.morph.empty()) MorphItemMorphing();
  std::string opened = "opn_" + table_.name;
  LetHappen(opened);
}

void TableRoom::Open() {
  if (!table_.ambience.empty()) EnvPlay({table_.ambience}, 1);
}

bool TableRoom::Use(std::string_view operation) {
  return std::any_of(table_.uses.begin(), table_.uses.end(),
                     [&](auto& use) { return "use_" + use.item == operation && TryUse(use); });
}

// In a zone a picture or place bears the zone's name, in the room view the room's.
std::string TableRoom::Object(std::string_view prefix, const std::string& zone, const std::string& rest) const {
  return std::string(prefix) + "_" + Or(zone, table_.name) + "_" + rest;
}
std::string TableRoom::Gate(const ZoneRow& zone) const { return "gzz_" + table_.name + "_" + zone.name; }

const ZoneRow* TableRoom::Zone(std::string_view name) const {
  auto found = std::find_if(table_.zones.begin(), table_.zones.end(), [&](auto& zone) { return zone.name == name; });
  return found == table_.zones.end() ? nullptr : &*found;
}

void TableRoom::CheckZone(std::string_view name) {
  const ZoneRow* zone = Zone(name);
  if (zone && !zone->stays) CheckZz(ModuleName(), "zz_" + zone->name, zone->coin);
}

// The plain name of an event is what a load replays; the split names are what the live action calls. A search or puzzle
// that was only begun is replayed too, and changes nothing yet.
template <class Row>
void TableRoom::Subscribe(const Row& row, State item, std::string place) {
  std::string event = EventOf(row), zone = row.zone.empty() ? "" : "zz_" + row.zone;
  if (row.uses_up && !zone.empty()) room_events[zone].push_back(event);
  auto everywhere = [&row, item] {
    if (item) item();
    Apply(row.everywhere);
  };
  auto in_room = [this, &row] {
    Apply(row.room);
    CheckZone(row.zone);
  };
  auto in_zone = [&row, place] {
    Apply(row.in_zone);
    if (!place.empty()) Delete(place);
  };
  std::string in_zone_scope = zone.empty() ? ModuleName() : zone;
  AddSubscriber(event, IfDone(event, {everywhere}));
  AddSubscriber(event, IfDone(event, {in_room}), ModuleName());
  AddSubscriber(event, IfDone(event, {in_zone}), in_zone_scope);
  AddSubscriber(event + "_inv", everywhere);
  AddSubscriber(event + "_loc", in_room, ModuleName());
  AddSubscriber(event + "_zz", in_zone, in_zone_scope);
}

HintRow& TableRoom::Hint(const std::string& event, HintRow::Type type, const std::string& zone_name) {
  HintRow& hint = HintRows()[event] = {.type = type, .room = ModuleName()};
  if (const ZoneRow* zone = Zone(zone_name)) {
    hint.zz = "zz_" + zone->name;
    hint.zz_gate = Gate(*zone);
  }
  return hint;
}

void TableRoom::InitZone(const ZoneRow& zone) {
  std::string name = "zz_" + zone.name;
  Attach(name, "room_hub");
  ZoneHooks hooks = zone.hooks;
  for (auto& note : zone.notes) {
    std::string small = "spr_" + zone.name + "_" + note;
    Set(small, {.event_mdown = [=] { NoteScale("open", small), ShowBbt("bbt_" + zone.name + "_" + note); }});
    Set(small + "_big", {.event_mdown = [=] { NoteScale("close", small); }});
    for (auto& picture : {small, small + "_big"}) CursorOver(picture, CURSOR_LOUPE);
    hooks.Close = [small, close = hooks.Close] {
      NoteScaleClose(small);
      if (close) close();
    };
  }
  DefineZone(name, hooks);
  if (!zone.coin) return;
  std::string coin = "spr_" + zone.name + "_collect",
              small = Or(zone.small_coin, Object("spr", "", zone.name + "_collect"));
  Set(coin, {.event_mdown = [coin, number = zone.coin] { GetCollect2(number, coin); }});
  AddSubscriber(
      "get_collect2_obj_" + std::to_string(zone.coin),
      [this, &zone, coin, small] {
        Delete({coin, small});
        CheckZone(zone.name);
      },
      ModuleName());
}

void TableRoom::InitPick(const PickRow& pick) {
  std::string object = Or(pick.object, Object("spr", pick.zone, pick.item));
  Hint(EventOf(pick), HintRow::get, pick.zone).get_obj = object;
  Set(object, {.event_mdown = pick.press ? pick.press : [this, &pick] { TakeRow(pick); }});
  Subscribe(pick, [&pick, object] {
    if (pick.to_bar) InventoryItemAdd("inv_" + Or(pick.counts_as, pick.item), object, {}, pick.flying);
  });
}

void TableRoom::TakeRow(const PickRow& pick) {
  std::string event = EventOf(pick);
  if (IsEventDone(event)) return;
  if (pick.play) {
    Play(pick, "get_inv_sfx");
    return;
  }
  PlayAudio("sfx", "get_inv_sfx");
  LetHappen(event);
  if (pick.then) pick.then();
}

void TableRoom::Take(std::string_view item) {
  for (auto& pick : table_.picks)
    if (pick.item == item) TakeRow(pick);
}

void TableRoom::InitUse(const UseRow& use) {
  std::string event = EventOf(use), item = "inv_" + use.item, place = PlaceOf(use);
  HintRow& hint = Hint(event, HintRow::use, use.zone);
  hint.inv_obj = item;
  hint.use_place = place;
  if (use.refusal.play)
    Set(place,
        {.event_mdown = [&use, text = Object("bbt", use.zone, "use_" + use.item)] { PlayRefusal(use.refusal, text); }});
  Subscribe(
      use, [item] { InventoryItemRemove(item); }, place);
  if (use.comes_back.empty()) return;
  for (auto& name : {event, event + "_inv_end"})
    AddSubscriber(name, [&use, item] {
      if (use.other_use.empty() || !IsEventDone(use.other_use)) InventoryItemAdd(item, use.comes_back);
    });
}

std::string TableRoom::PlaceOf(const UseRow& use) const {
  return Or(use.place, Object("obj", use.zone, "use_" + use.item));
}

bool TableRoom::TryUse(const UseRow& use) {
  if (IsEventDone(EventOf(use))) return false;
  bool ready = AllDone(use.needs);
  if (ready && ApplyObj("inv_" + use.item, PlaceOf(use), use.zone.empty() ? Where::in_room : Where::in_zone)) {
    Play(use, Or(use.sound, "use_" + use.item + "_" + table_.name));
    return true;
  }
  if (use.elsewhere && use.elsewhere()) return true;
  return ready && OpenByDrop("inv_" + use.item, use.zone);
}

// An item dropped on the gate of the zone where it belongs opens that zone, and stays in the bar.
bool TableRoom::OpenByDrop(const std::string& item, const std::string& zone_name) {
  const ZoneRow* zone = Zone(zone_name);
  if (!zone || !ApplyObj(item, Gate(*zone), Where::in_room)) return false;
  GotoSubRoom("zz_" + zone->name, zone->frame, zone->places, zone->button);
  return true;
}

void TableRoom::InitClick(const ClickRow& click) {
  std::string event = EventOf(click), object = Object("obj", click.zone, "clk_" + click.name);
  Hint(event, HintRow::click, click.zone).use_place = object;
  Set(object, {.event_mdown = [&click] {
        if (!IsEventDone(EventOf(click))) Play(click, click.sound);
      }});
  Subscribe(click, {}, object);
}

void TableRoom::InitEvent(const EventRow& row) {
  if (row.hint) Hint(row.event, HintRow::click, row.zone).use_place = row.place;
  Subscribe(row);
}

void TableRoom::InitMorph() {
  Set(Object("spr", "", "collect_morph_item"), {.event_mdown = [this] { GetMorphItem(table_.morph); }});
  AddSubscriber(
      table_.morph, [this] { Delete(Object("obj", "", "morph")); }, ModuleName());
}
