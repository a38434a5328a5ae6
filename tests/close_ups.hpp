// For tests of items that hold others: what is needed is handed in, wherever the story has it.
#pragma once
#include "shared/interface/inventory.hpp"
#include "tests/game.hpp"

class CloseUps : public Game {
 protected:
  void Open(const std::string& item) {
    Bring(item);
    Play({"press inv_" + item, "wait 1.2"});
    open_ = item;
  }
  void Bring(const std::string& item) {
    if (!IsInBar("inv_" + item)) InventoryItemAdd("inv_" + item);
    InventoryShowObject("inv_" + item);
    Play({"wait 1"});
  }
  void Use(const std::string& item, const std::string& place = "") {
    Bring(item);
    Play({"drag inv_" + item + " obj_" + open_ + "_use_" + (place.empty() ? item : place), "wait 5"});
  }
  void Close() { Play({"press spr_int_deploy_inv_close", "wait 2"}); }

  std::string open_;
};
