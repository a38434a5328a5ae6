// What becomes of a dropped inventory item.
#include "levels/common/rooms/drop.hpp"

#include "levels/common/help/texts.hpp"
#include "levels/common/rooms/notes.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/interface/widget.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// The chapter's item module is asked first, then the room on screen. Where neither has a use for it, the player hears
// so.
const Operation use("Use", [](const Operation::Arguments& operations) {
  PopupHide();  // its name
  for (auto& operation : operations)
    for (auto& name : {GetChapter().level + "_inv", GetCurrentRoom()})
      if (Room* module = FindRoom(name); module && module->Use(operation.TextView())) return;
  bool laid_back = IsBelow(ReachedObject(PointerPosition()), InterfaceWidget_Inventory.name);
  if (!laid_back) WrongApply();
});
}  // namespace

bool ApplyObj(std::string_view item, std::string_view target, Where where, std::string_view holder) {
  if (ZoneIsMoving() || !NoteIsClose()) return false;
  if (where == Where::in_zone && !IsInSubRoom()) return false;
  if (where == Where::in_room && (IsInSubRoom() || !GetCurrentInv().empty())) return false;
  return DropTest(item, target, holder);
}
