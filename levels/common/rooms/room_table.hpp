// A room as a table. Each task is one row with only what is special about it; its hint, its handlers, its press areas,
// the zone's list and the live action follow from the row. Names that follow from room, zone and item are derived here,
// and any row can name its own.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "levels/common/help/hints.hpp"
#include "levels/common/rooms/states.hpp"
#include "platform/time/act.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

// A close-up: the object zz_<name>, its gate gzz_<room>_<name>.
struct ZoneRow {
  std::string name;
  std::string_view frame = OVER_FRAME;
  int coin = 0;              // its gate stays until this coin is taken as well
  std::string small_coin{};  // in the room view: spr_<room>_<zone>_collect
  bool stays = false;        // never used up
  ZoneHooks hooks{};
  ZonePlaces places{};
  std::optional<Point> button{};
  std::vector<std::string> notes{};  // "note": spr_<zone>_note, its big picture, its text
};

// What a row changes: `everywhere` is the bar and whatever else is always there, `room` the room view, `in_zone` the
// row's zone. Its `zone` is "" when all happens in the room view.

// Something to take. Its event is get_<item>, its picture spr_<zone>_<item>.
struct PickRow {
  std::string zone{};
  std::string item;
  std::string object{};
  std::string counts_as{};      // the item in the bar, where several are one: the first eye is a "monstereye"
  std::string flying{};         // what flies into the bar, when it is another picture
  std::function<Act()> play{};  // what is seen meanwhile, under the lock
  States everywhere{}, room{}, in_zone{};
  std::function<void()> then{};
  std::function<void()> press{};  // in place of the plain pick-up
  bool to_bar = true;
  bool uses_up = true;  // counts for the end of its zone
};

// A press on the place without the item.
struct Refusal {
  std::string sound;
  std::function<Act()> play;            // under the lock
  std::function<void()> then{};         // what goes on afterwards
  std::function<std::string()> text{};  // in place of bbt_<zone>_use_<item>
  bool text_last = false;
};
Act PlayRefusal(const Refusal& refusal, std::string text);  // the refusal lives as long as its module

// Something to use. Its event is use_<item>, its place obj_<zone>_use_<item>, gone once it is used.
struct UseRow {
  std::string zone{};
  std::string item;
  std::string event{}, place{};
  std::vector<std::string> needs{};  // events that must be done before
  std::string sound{};               // use_<item>_<room>
  std::function<Act()> play{};       // what is seen, under the lock
  States everywhere{}, room{}, in_zone{};
  std::function<void()> then{};
  Refusal refusal{};
  std::function<bool()> elsewhere{};  // a drop on something that only reacts; true when it did
  std::string comes_back{};           // the item has another use, and flies back into the bar out of this picture ...
  std::string other_use{};            // ... unless this event is done
  bool uses_up = true;
};

// Something to press that changes the story. Its event is clk_<zone>_<name>, its area obj_<zone>_clk_<name>, gone
// once it is pressed.
struct ClickRow {
  std::string zone;
  std::string name;
  std::string event{};
  std::string sound;
  std::function<Act()> play{};
  States everywhere{}, room{}, in_zone{};
  std::function<void()> then{};
  bool uses_up = true;
};

// Any other event that changes this room: cut-scenes, puzzles, scenes won elsewhere.
struct EventRow {
  std::string event;
  std::string zone{};
  States everywhere{}, room{}, in_zone{};
  bool hint = false;
  std::string place{};  // what the hint points at
  bool uses_up = false;
};

struct RoomTable {
  std::string name;        // "shore": the module rm_shore
  std::string from{};      // the room with the gate that leads here
  std::string ambience{};  // "shore_env"
  std::vector<ZoneRow> zones{};
  std::vector<PickRow> picks{};
  std::vector<UseRow> uses{};
  std::vector<ClickRow> clicks{};
  std::vector<EventRow> events{};
  std::string morph{};  // the event of its changing object
};

class TableRoom : public Room {
 public:
  explicit TableRoom(RoomTable table) : table_(std::move(table)) {}
  void Init() override;
  void PreOpen() override;
  void Open() override;
  bool Use(std::string_view operation) override;

 protected:
  void Take(std::string_view item);  // as if the player had pressed it
  bool OpenByDrop(const std::string& item, const std::string& zone);
  std::string ModuleName() const { return "rm_" + table_.name; }

 private:
  std::string Object(std::string_view prefix, const std::string& zone, const std::string& rest) const;
  std::string Gate(const ZoneRow& zone) const;
  std::string PlaceOf(const UseRow& use) const;
  const ZoneRow* Zone(std::string_view name) const;
  void CheckZone(std::string_view name);
  HintRow& Hint(const std::string& event, HintRow::Type type, const std::string& zone);
  template <class Row>
  void Subscribe(const Row& row, State item = {}, std::string place = "");

  void InitZone(const ZoneRow& zone);
  void InitPick(const PickRow& pick);
  void InitUse(const UseRow& use);
  void InitClick(const ClickRow& click);
  void InitEvent(const EventRow& row);
  void InitMorph();
  void TakeRow(const PickRow& pick);
  bool TryUse(const UseRow& use);

  RoomTable table_;
};
