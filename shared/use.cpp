// What a dropped inventory item does: the chapter's item module is asked first, then the room on screen.
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/rooms.hpp"

namespace {
const Operation use("Use", [](const Operation::Arguments& operations) {
  for (auto& operation : operations)
    for (auto& name : {GetChapter().level + "_inv", GetCurrentRoom()})
      if (Room* module = FindRoom(name); module && module->Use(operation.TextView())) return;
});
}  // namespace
