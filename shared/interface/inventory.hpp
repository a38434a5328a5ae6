// The inventory bar and its lock button.
#pragma once
#include <string_view>

#include "platform/time/animate.hpp"

// The object flies into the bar and is gone then; without one the item is simply there.
void InventoryItemAdd(std::string_view item, std::string_view object = "", Callback landed = {},
                      std::string_view res = "");
void InventoryItemRemove(std::string_view item);
void InventoryShowObject(std::string_view item);  // scrolls it into view
void InventoryOpen();
void InventoryClose();
void InventoryAutoHideSet(bool on, bool force = false);
bool InventoryAutoHideGet();  // true without an inventory bar
void InventoryAutoHideLoad();
