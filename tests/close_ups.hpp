// For tests of items that hold others: what is needed is handed in, wherever the story has it.
#pragma once
#include "shared/interface/inventory.hpp"
#include "tests/presses.hpp"

class CloseUps : public Game {
 protected:
  void Open(const std::string& item) {
    Bring(item);
    Calmly({"press inv_" + item});
    open_ = item;
  }
  void Bring(const std::string& item) {
    if (!IsInBar("inv_" + item)) InventoryItemAdd("inv_" + item);
    InventoryShowObject("inv_" + item);
    Play({"wait 1"});
  }
  void Use(const std::string& item, const std::string& place = "") {
    Bring(item);
    UseItem(item, "obj_" + open_ + "_use_" + (place.empty() ? item : place));
  }
  void Close() { Calmly({"press spr_int_deploy_inv_close"}); }

  void SameAfterLoad(const std::string& step) {
    Game::SameAfterLoad({"deploy_inv_" + open_, "inv_" + open_, "obj_" + open_ + "_ho_taskpanel"}, step, [this] {
      if (Exists("inv_" + open_)) Open(open_);  // it goes when it is empty
    });
  }

  struct WrongUse {
    std::string from, holder, item, place;
  };
  void ExpectRefusals(const std::string& level, const std::vector<WrongUse>& uses) {
    for (auto& [from, holder, item, place] : uses) {
      Start(level, from, "advanced");
      Open(holder);
      Use(item, place);
      Close();
      EXPECT_TRUE(IsInBar("inv_" + item) && IsInBar("inv_" + holder)) << holder;
    }
  }

 private:
  std::string open_;
};
