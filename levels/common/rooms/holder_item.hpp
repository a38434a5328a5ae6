// Items that hold others: one opens them in the bar, puts in what one has found, and takes out what they give. What is
// done in such a close-up is a table, like a room; its events are replayed when the close-up is next opened.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "levels/common/rooms/room_table.hpp"
#include "levels/common/rooms/states.hpp"
#include "platform/time/act.hpp"
#include "shared/rooms.hpp"

// Something to put in. Its event is use_<item>, its place obj_<holder>_use_<item>, gone once it is used.
struct FillRow {
  std::string item;
  std::string target{};              // where it may be dropped, when several share one place
  std::vector<std::string> needs{};  // events that must be done before
  std::string sound;
  std::function<Act()> play;  // what is seen, under the lock
  States begin{}, end{};      // the close-up, before and after that
  States bar{};               // the holder's picture in the bar, and whatever else is everywhere
  std::function<void()> then{};
  Refusal refusal{};  // a press on the place without the item
};

// Something to press. Its event is clk_<name>, its area `object`, gone once it is pressed.
struct StepRow {
  std::string name, object;
  std::string sound;
  std::function<Act()> play;
  States end{};
  std::function<void()> then{};
};

// What it gives. Its event is get_<item>, its picture spr_<holder>_<item>.
struct ResultRow {
  std::string item;
  std::vector<std::string> needs;  // once these are done, closing the close-up hands it over by itself
  std::string also{};              // a second picture that can be pressed for it
  States bar{};
};

struct HolderTable {
  std::string name;  // "lamp": inv_lamp, deploy_inv_lamp
  std::vector<FillRow> fills{};
  std::vector<StepRow> steps{};
  std::vector<ResultRow> results{};
  std::function<bool()> has_more{};  // something that the player has would still fit in
};

class HolderItem {
 public:
  explicit HolderItem(HolderTable table) : table_(std::move(table)) {}
  virtual ~HolderItem() = default;
  virtual void Init();
  bool Use(std::string_view operation);
  virtual void Skip(std::string_view) {}
  virtual void Reset(std::string_view) {}
  std::string Item() const { return "inv_" + table_.name; }

 protected:
  // The close-up's own moments.
  virtual void Open() {}
  virtual void PreClose() {}
  virtual void Close() {}

  void Subscribe(const std::string& event, std::function<void()> handler);  // for the close-up
  void PlusGoesOut() const;
  HintRow& Hint(const std::string& event, HintRow::Type type) const;

  HolderTable table_;

 private:
  std::string Place(const FillRow& fill) const { return "obj_" + table_.name + "_use_" + fill.item; }
  std::string Picture(const ResultRow& result) const { return "spr_" + table_.name + "_" + result.item; }
  void InitFill(const FillRow& fill);
  void InitStep(const StepRow& step);
  void InitResult(const ResultRow& result);
  Act Fill(const FillRow& fill);
  Act Press(const StepRow& step);
  void Take(const ResultRow& result);
  bool IsEmpty() const;
  void Finish();
};

// The items of a chapter: the module <level>_inv.
class ItemModule : public Room {
 public:
  void Init() override;
  bool Use(std::string_view operation) override;
  void Skip(std::string_view event) override;
  void Reset(std::string_view event) override;

 protected:
  std::vector<std::unique_ptr<HolderItem>> holders_;
};
