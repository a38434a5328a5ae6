// Turns the rows of a room into hints, handlers, press areas and live actions.
#include "levels/common/rooms/room_table.hpp"

#include <algorithm>

#include "levels/common/sound/audio.hpp"
#include "levels/common/rewards/collections.hpp"
#include "levels/common/touch/cursors.hpp"
#include "levels/common/help/hints.hpp"
#include "levels/common/lock.hpp"
#include "levels/common/help/map.hpp"
#include "levels/common/rooms/notes.hpp"
#include "levels/common/progress.hpp"
#include "levels/common/help/texts.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/drop.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/inventory.hpp"

namespace {
const States NOTHING;

std::string Or(const std::string& own, std::string derived) { return own.empty() ? derived : own; }
std::string ZoneName(const std::string& zone) { return zone.empty() ? "" : "zz_" + zone; }

// A picture or place: in a zone it bears the zone's name, in the room view the room's.
std::string Part(std::string_view prefix, const std::string& zone, const std::string& room, std::string_view rest) {
  return std::string(prefix) + "_" + (zone.empty() ? room : zone) + "_" + std::string(rest);
}

void ApplyAll(const States& states) {
  for (auto& state : states) state.Apply();
}

std::string EventOf(const PickRow& pick) { return "get_" + pick.item; }
std::string EventOf(const UseRow& use) { return Or(use.event, "use_" + use.item); }
std::string EventOf(const ClickRow& click) { return Or(click.event, "clk_" + click.name); }

void Announce(const std::string& event, const std::string& zone) {
  CallEventHandler(event + "_loc");
  if (!zone.empty()) CallEventHandler(event + "_zz", ZoneName(zone));
}

Act PlayUse(const UseRow& use, std::string sound) {
  std::string event = EventOf(use);
  CallEventHandler(event + "_inv");
  {
    Locked input;
    PlayAudio("sfx", sound);
    if (use.play) co_await use.play();
  }
  SetEventDone(event);
  Announce(event, use.zone);
  if (use.then) use.then();
}

Act PlayClick(const ClickRow& click, std::string sound) {
  std::string event = EventOf(click);
  {
    Locked input;
    PlayAudio("sfx", sound);
    if (click.play) co_await click.play();
  }
  SetEventDone(event);
  Announce(event, click.zone);
  if (click.then) click.then();
}

}  // namespace

Act PlayRefusal(const Refusal& refusal, std::string text) {
  {
    Locked input;
    if (!refusal.text_last) ShowBbt(text);
    PlayAudio("sfx", refusal.sound);
    if (!refusal.clip.empty()) co_await Clip(refusal.animation, refusal.clip);
  }
  if (!refusal.back.empty()) PlayClip(refusal.animation, refusal.back);
  if (refusal.text_last) ShowBbt(text);
}

void TableRoom::Init() {
  for (auto& zone : table_.zones) InitZone(zone);
  for (auto& pick : table_.picks) InitPick(pick);
  for (auto& use : table_.uses) InitUse(use);
  for (auto& click : table_.clicks) InitClick(click);
  for (auto& event : table_.events) InitEvent(event);
  InitCollections();
  AddSubscriber("opn_" + table_.name, [this] { VisitMapRoom(table_.name); });
  AddSubscriber("update_performance_mode_" + table_.name,
                [this] { Set("obj_" + table_.name + "_anim", {.active = GetSettings().performance_mode != 1}); }, ModuleName());
}

void TableRoom::PreOpen() {
  if (!table_.morph.empty()) MorphItemMorphing();
  std::string opened = "opn_" + table_.name;
  if (!IsEventDone(opened)) SetEventDone(opened);
  CallEventHandler(opened);
}

void TableRoom::Open() {
  if (!table_.ambience.empty()) EnvPlay({table_.ambience}, 1);
}

bool TableRoom::Use(std::string_view operation) {
  return std::any_of(table_.uses.begin(), table_.uses.end(), [&](auto& use) { return "use_" + use.item == operation && TryUse(use); });
}

const ZoneRow* TableRoom::Zone(std::string_view name) const {
  auto found = std::find_if(table_.zones.begin(), table_.zones.end(), [&](auto& zone) { return zone.name == name; });
  return found == table_.zones.end() ? nullptr : &*found;
}

void TableRoom::CheckZone(std::string_view name) {
  const ZoneRow* zone = Zone(name);
  if (zone && !zone->stays) CheckZz(ModuleName(), "zz_" + zone->name, zone->coin);
}

// The plain name is what a load replays; the split names are what the live action calls, one scope after the other.
void TableRoom::Subscribe(std::string event, const States& inv, const States& room, const States& in_zone, std::string_view zone, bool split) {
  std::string zone_name = ZoneName(std::string(zone));
  auto in_bar = [&inv] { ApplyAll(inv); };
  auto in_room = [this, &room, zone = std::string(zone)] {
    ApplyAll(room);
    CheckZone(zone);
  };
  auto in_close_up = [&in_zone] { ApplyAll(in_zone); };
  AddSubscriber(event, in_bar);
  AddSubscriber(event, in_room, ModuleName());
  if (!zone.empty()) AddSubscriber(event, in_close_up, zone_name);
  if (!split) return;
  AddSubscriber(event + "_inv", in_bar);
  AddSubscriber(event + "_loc", in_room, ModuleName());
  if (!zone.empty()) AddSubscriber(event + "_zz", in_close_up, zone_name);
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
  if (zone.inside.empty()) return;
  std::string gate = "gzz_" + zone.inside + "_" + zone.name;
  AddSubscriber("update_game_mode_" + table_.name, [gate] { Set(gate, {.visible = CustomSwitch("sparkle_area")}); }, ModuleName());
}

HintRow TableRoom::Hint(HintRow::Type type, const std::string& zone_name) const {
  HintRow row{.type = type, .room = ModuleName()};
  const ZoneRow* zone = Zone(zone_name);
  if (!zone) return row;
  const ZoneRow* outer = zone->inside.empty() ? zone : Zone(zone->inside);
  row.zz = "zz_" + outer->name;
  row.zz_gate = "gzz_" + table_.name + "_" + outer->name;
  if (outer != zone) {
    row.subzz = "zz_" + zone->name;
    row.subzz_gate = "gzz_" + outer->name + "_" + zone->name;
  }
  return row;
}

void TableRoom::UsesUp(const std::string& zone, const std::string& event) {
  if (!zone.empty()) room_events["zz_" + zone].push_back(event);
}

void TableRoom::InitPick(const PickRow& pick) {
  std::string event = EventOf(pick), object = Or(pick.object, Part("spr", pick.zone, table_.name, pick.item));
  if (pick.uses_up) UsesUp(pick.zone, event);
  HintRow hint = Hint(HintRow::get, pick.zone);
  hint.get_obj = object;
  HintRows()[event] = hint;
  Set(object, {.event_mdown = pick.press ? pick.press : [this, &pick] { TakeRow(pick); }});
  if (pick.to_bar) AddSubscriber(event, [&pick, object] { InventoryItemAdd("inv_" + pick.item, object, {}, pick.picture); });
  Subscribe(event, pick.inv, pick.room, pick.in_zone, pick.zone, false);
}

void TableRoom::TakeRow(const PickRow& pick) {
  if (IsEventDone(EventOf(pick))) return;
  PlayAudio("sfx", "get_inv_sfx");
  SetEventDone(EventOf(pick));
  CallEventHandler(EventOf(pick));
  if (pick.then) pick.then();
}

void TableRoom::Take(std::string_view item) {
  for (auto& pick : table_.picks)
    if (pick.item == item) TakeRow(pick);
}

void TableRoom::InitUse(const UseRow& use) {
  std::string event = EventOf(use), place = PlaceOf(use);
  if (use.uses_up) UsesUp(use.zone, event);
  HintRow hint = Hint(HintRow::use, use.zone);
  hint.inv_obj = "inv_" + use.item;
  hint.use_place = place;
  HintRows()[event] = hint;
  if (!use.refusal.sound.empty()) {
    std::string text = "bbt_" + (use.zone.empty() ? table_.name : use.zone) + "_use_" + use.item;
    Set(place, {.event_mdown = [&use, text] { PlayRefusal(use.refusal, text); }});
  }
  AddSubscriber(event, [&use] { InventoryItemRemove("inv_" + use.item); });
  AddSubscriber(event + "_inv", [&use] { InventoryItemRemove("inv_" + use.item); });
  Subscribe(event, use.inv, use.room, use.in_zone, use.zone, true);
}

std::string TableRoom::PlaceOf(const UseRow& use) const { return Or(use.place, Part("obj", use.zone, table_.name, "use_" + use.item)); }

bool TableRoom::TryUse(const UseRow& use) {
  if (IsEventDone(EventOf(use))) return false;
  bool ready = use.needs.empty() || IsEventDone(use.needs);
  if (ready && ApplyObj("inv_" + use.item, PlaceOf(use), use.zone.empty() ? Where::in_room : Where::in_zone)) {
    PlayUse(use, Or(use.sound, "use_" + use.item + "_" + table_.name));
    return true;
  }
  if (use.elsewhere && use.elsewhere()) return true;
  return ready && OpenByDrop("inv_" + use.item, use.zone);
}

// An item dropped on the gate of the zone where it belongs opens that zone, and stays in the bar.
bool TableRoom::OpenByDrop(const std::string& item, const std::string& zone_name) {
  const ZoneRow* zone = Zone(zone_name);
  if (!zone) return false;
  const std::string& holder = zone->inside.empty() ? table_.name : zone->inside;
  if (ApplyObj(item, "gzz_" + holder + "_" + zone->name, zone->inside.empty() ? Where::in_room : Where::in_zone)) {
    GotoSubRoom("zz_" + zone->name, zone->frame, zone->places, zone->button);
    return true;
  }
  return !zone->inside.empty() && OpenByDrop(item, zone->inside);
}

void TableRoom::InitClick(const ClickRow& click) {
  std::string event = EventOf(click), object = Or(click.object, Part("obj", click.zone, table_.name, "clk_" + click.name));
  if (click.uses_up) UsesUp(click.zone, event);
  HintRow hint = Hint(HintRow::click, click.zone);
  hint.use_place = object;
  HintRows()[event] = hint;
  Set(object, {.event_mdown = [&click] {
                 if (!IsEventDone(EventOf(click))) PlayClick(click, Or(click.sound, EventOf(click)));
               }});
  Subscribe(event, NOTHING, click.room, click.in_zone, click.zone, true);
}

void TableRoom::InitEvent(const EventRow& row) {
  if (row.uses_up) UsesUp(row.zone, row.event);
  if (row.hint) {
    HintRow hint = Hint(HintRow::click, row.zone);
    hint.use_place = row.place;
    HintRows()[row.event] = hint;
  }
  Subscribe(row.event, row.inv, row.room, row.in_zone, row.zone, false);
}

void TableRoom::InitCollections() {
  for (auto& zone : table_.zones) {
    if (!zone.coin) continue;
    std::string coin = "spr_" + zone.name + "_collect";
    Set(coin, {.event_mdown = [coin, number = zone.coin] { GetCollect2(number, coin); }});
    AddSubscriber("get_collect2_obj_" + std::to_string(zone.coin),
                  [this, &zone, coin] {
                    Delete({coin, "spr_" + table_.name + "_" + zone.name + "_collect"});
                    CheckZone(zone.name);
                  },
                  ModuleName());
  }
  if (table_.morph.empty()) return;
  Set("spr_" + table_.name + "_collect_morph_item", {.event_mdown = [this] { GetMorphItem(table_.morph); }});
  AddSubscriber(table_.morph, [this] { Delete("obj_" + table_.name + "_morph"); }, ModuleName());
}

std::vector<std::string> TableRoom::ObjectsSpokenOf() const {
  std::vector<std::string> objects;
  auto add = [&](const States& states) {
    for (auto& state : states) objects.insert(objects.end(), state.Objects().begin(), state.Objects().end());
  };
  auto add_row = [&](auto& row) { add(row.room), add(row.in_zone); };
  for (auto& zone : table_.zones) objects.push_back("zz_" + zone.name);
  for (auto& pick : table_.picks) add_row(pick), objects.push_back(Or(pick.object, Part("spr", pick.zone, table_.name, pick.item)));
  for (auto& use : table_.uses) add_row(use), objects.push_back(PlaceOf(use));
  for (auto& click : table_.clicks) add_row(click), objects.push_back(Or(click.object, Part("obj", click.zone, table_.name, "clk_" + click.name)));
  for (auto& event : table_.events) add_row(event);
  return objects;
}
