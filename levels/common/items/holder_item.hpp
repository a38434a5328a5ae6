// Items that hold others: one opens them in the bar, puts in what one has found, and takes out what they give. Such a
// close-up is a place with the same rows as a zone; having no room around it, they say nothing of `room` and `outer`.
// Closing it hands over what is ready to be taken. When all is taken it closes, and the item leaves the bar.
#pragma once
#include "levels/common/rooms/tasks.hpp"
#include "shared/rooms.hpp"

struct Holder {
  std::string name;                  // "lamp": inv_lamp, deploy_inv_lamp
  std::function<bool()> has_more{};  // after a use: its plus mark stays lit. A find lights it, with Plus (states.hpp)
  Rows rows{};
};

// What an item gives. Once `needs` are done, spr_<holder>_<item> can be taken, and gfx_<holder>_<item> sparkles on it.
struct YieldRow {
  std::string item;
  std::vector<std::string> needs;
  States everywhere{};  // once it is taken
  void Bind(Place& place) const;
};

// For `has_more`: one of these is found and not yet in, or all are in.
std::function<bool()> WhilePiecesWait(std::vector<std::string> items);

// The items of a chapter: the module <level>_inv.
class ItemModule : public Room {
 public:
  void Init() override;
  bool Use(std::string_view operation) override;

 protected:
  virtual std::vector<Holder> Table() = 0;

 private:
  std::vector<std::unique_ptr<Place>> close_ups_;
};
