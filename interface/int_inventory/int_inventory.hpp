// The inventory bar: what the player carries, in order, as many at a time as there are slots.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "platform/platform.hpp"
#include "shared/interface/widget.hpp"

class Inventory : public Widget {
 public:
  void AddObject(const std::string& item, const std::string& object, Callback landed, const std::string& res);
  void DeleteObject(const std::string& item);  // whatever its count
  void ShowObject(std::string_view item);
  std::vector<std::string> Items() const;

  void KeepOpen();  // for ten seconds from now
  void Close();     // 0.1 s later, unless something holds it
  void SetAutohide(bool on, bool force);
  bool GetAutohide() const { return is_autohide_; }

  // Under a task header the bar shares its place with the task panel.
  void ShowForTaskHeader();
  void HideForTaskHeader();

 private:
  void Init() override;
  void Destroy() override;

  struct Entry {
    std::string name{}, word{};  // "inv_bag", "bag"
    int count = 0;
    Callback landed{};
    bool arriving = false;                                // its first copy is still in the air
    int slot = -1;                                        // from 0, the leftmost; what isn't seen waits at either end
    Handler startdrag{}, dragdrop{}, menter{}, mleave{};  // the item's own

    std::string Hub() const { return "hub_int_inventory_" + word; }
    std::string SubHub() const { return "sub_int_inventory_" + word; }
    std::string Holder() const { return "itm_int_inventory_" + word; }
    std::string Slot() const { return "spr_int_inventory_" + word + "_slot"; }
    std::string Flyer(int copy) const { return "fly_int_inventory_" + word + "_" + std::to_string(copy); }
  };

  static constexpr double ITEM_SCALE = 0.9;

  // The row of items
  Entry* Find(std::string_view item);
  int SlotOf(size_t index) const;
  bool IsSeen(int slot) const;
  Point PlaceOf(int slot) const;
  void MakeHolders(Entry& entry);
  void Arrive(Entry& entry);
  size_t LastView() const;
  void BringIntoView(const Entry& entry);
  void ArrowClick(int step);
  void ShowArrows();
  void MoveObjects();
  void ShowEmptySlots();

  // carrying.cpp
  void Fly(Entry& entry, const std::string& object, const std::string& res);
  void Landed(const std::string& item, const std::string& flyer);
  void Bind(Entry& entry);
  void StartDragging(const std::string& item, const PointerEvent& event);
  void Drop(const std::string& item, const PointerEvent& event);

  // opening.cpp
  void InitOpening();
  void Press();
  void Open();
  void StartWaiting();
  void AskToClose();
  void ForgetClosing();
  void HandIsEmpty();
  void Slide(bool open, double time, Callback end = {});

  std::vector<Entry> objects_;
  size_t left_ = 0;  // the first visible one
  double moving_until_ = 0;
  std::set<std::string> in_the_air_;  // pick-ups by their holder, dropped items on their way back by name
  std::string dragging_;
  bool is_autohide_ = true, is_opened_ = false, is_opening_ = false;
  bool opened_by_player_ = false, held_by_header_ = false;

  Subscription raise_{"Command_Inventory_IncreaseZ",
                      [this](const Value&) { Set(Name(), {.pos_z = Get(Name()).pos_z + 1}); }};
  Subscription lower_{"Command_Inventory_DecreaseZ",
                      [this](const Value&) { Set(Name(), {.pos_z = Get(Name()).pos_z - 1}); }};
};
