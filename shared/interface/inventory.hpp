// The inventory bar and its lock button.
#pragma once
#include <string_view>

#include "platform/time/animate.hpp"

// The object flies into the bar and is gone then; without one the item is simply there.
void InventoryItemAdd(std::string_view item, std::string_view object = "", Callback landed = {},
                      std::string_view res = "");
void InventoryItemRemove(std::string_view item, std::string_view heir = "");  // the heir will lie in its place
void InventoryShowObject(std::string_view item);                              // scrolls it into view
void InventoryOffer(std::string_view item);  // the same, when the pointer has left the bar
void InventoryBringBack();                   // what is left moves up where one turns elsewhere, if more waits
void InventoryLayAsBefore();                 // after a load, in the order in which the player left them
void InventoryOpen();
void InventoryClose();
void InventoryAutoHideSet(bool on, bool force = false);
bool InventoryAutoHideGet();  // true without an inventory bar
void InventoryAutoHideLoad();
