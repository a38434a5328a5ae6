// What a dropped inventory item does: the chapter's item module is asked first, then the room on screen. Where neither
// has a use for it, the player hears so.
#include "levels/common/help/texts.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/widget.hpp"
#include "shared/rooms.hpp"

namespace {
const Operation use("Use", [](const Operation::Arguments& operations) {
  for (auto& operation : operations)
    for (auto& name : {GetChapter().level + "_inv", GetCurrentRoom()})
      if (Room* module = FindRoom(name); module && module->Use(operation.TextView())) return;
  bool laid_back = IsBelow(ReachedObject(PointerPosition()), InterfaceWidget_Inventory.name);
  if (!laid_back) WrongApply();
});
}  // namespace
