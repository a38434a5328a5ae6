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

struct ZoneRow {
  std::string name;                            // "thicket": the object zz_thicket, the gate gzz_<room>_thicket
  std::string frame = std::string(OVER_FRAME);
  int coin = 0;                                // its gate stays until this coin is taken as well
  bool stays = false;                          // never used up
  ZoneHooks hooks{};
  std::string inside{};                        // the zone that holds its gate
  ZonePlaces places{};
  std::optional<Point> button{};
  std::vector<std::string> notes{};            // "note": spr_<zone>_note, its big picture, its text
};

// Something to take. Its event is get_<item>, its picture spr_<zone>_<item>.
struct PickRow {
  std::string zone{};                          // "" for the room view
  std::string item;
  std::string object{};
  std::string picture{};                       // in the bar, when it is another one
  States inv{}, room{}, in_zone{};             // the bar and what is everywhere; the room view; the zone
  std::function<void()> then{};                // after a live pick-up
  std::function<void()> press{};               // in place of the plain pick-up
  bool to_bar = true;
  bool uses_up = true;                         // counts for the end of its zone
};

// A press on the place without the item.
struct Refusal {
  std::string sound, animation, clip, back{};  // `back`: the clip that goes on afterwards
  bool text_last = false;                      // the text bbt_<zone>_use_<item> comes after the clip
};
Act PlayRefusal(const Refusal& refusal, std::string text);  // the refusal lives as long as its module

// Something to use. Its event is use_<item>, its place obj_<zone>_use_<item>.
struct UseRow {
  std::string zone{};
  std::string item;
  std::string event{}, place{};
  std::string needs{};                         // an event that must be done before
  std::string sound{};                         // use_<item>_<room>
  std::function<Act()> play{};                 // what is seen, under the lock
  States inv{}, room{}, in_zone{};
  std::function<void()> then{};
  Refusal refusal{};
  std::function<bool()> elsewhere{};           // a drop on something that only reacts; true when it did
  bool uses_up = true;
};

// Something to press that changes the story. Its event is clk_<name>, its area obj_<zone>_clk_<name>.
struct ClickRow {
  std::string zone{};
  std::string name;
  std::string event{}, object{};
  std::string sound{};
  std::function<Act()> play{};
  States room{}, in_zone{};
  std::function<void()> then{};
  bool uses_up = true;
};

// Any other event that changes this room: cut-scenes, puzzles, scenes won elsewhere.
struct EventRow {
  std::string event;
  std::string zone{};
  States inv{}, room{}, in_zone{};
  bool hint = false;
  std::string place{};                         // what the hint points at
  bool uses_up = false;
};

struct RoomTable {
  std::string name;                            // "shore": the module rm_shore
  std::string ambience{};                      // "shore_env"
  std::vector<ZoneRow> zones{};
  std::vector<PickRow> picks{};
  std::vector<UseRow> uses{};
  std::vector<ClickRow> clicks{};
  std::vector<EventRow> events{};
  std::string morph{};                         // the event of its changing object
};

class TableRoom : public Room {
 public:
  explicit TableRoom(RoomTable table) : table_(std::move(table)) {}
  void Init() override;
  void PreOpen() override;
  void Open() override;
  bool Use(std::string_view operation) override;

  const RoomTable& Table() const { return table_; }
  std::vector<std::string> ObjectsSpokenOf() const;  // for the check that every one exists

 protected:
  void Take(std::string_view item);                  // as if the player had pressed it
  bool OpenByDrop(const std::string& item, const std::string& zone);
  std::string ModuleName() const { return "rm_" + table_.name; }

 private:
  const ZoneRow* Zone(std::string_view name) const;
  HintRow Hint(HintRow::Type type, const std::string& zone) const;
  std::string PlaceOf(const UseRow& use) const;
  void UsesUp(const std::string& zone, const std::string& event);
  void TakeRow(const PickRow& pick);
  void Subscribe(std::string event, const States& inv, const States& room, const States& in_zone, std::string_view zone, bool split);
  void InitZone(const ZoneRow& zone);
  void InitPick(const PickRow& pick);
  void InitUse(const UseRow& use);
  void InitClick(const ClickRow& click);
  void InitEvent(const EventRow& event);
  void InitCollections();
  void CheckZone(std::string_view zone);
  bool TryUse(const UseRow& use);

  RoomTable table_;
};
