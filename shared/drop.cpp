// The guarded drop test.
#include "shared/drop.hpp"

#include "platform/pointer/pointer.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/rules.hpp"
#include "shared/zones.hpp"

// Passes the drop on to DropTest only while no zone moves and rules::NoteIsClose() holds; in_zone
// also needs an open sub-room, in_room needs neither sub-room nor item close-up.
bool ApplyObj(std::string_view item, std::string_view target, Where where, std::string_view holder) {
  if (ZoneIsMoving() || !rules::NoteIsClose()) return false;
  if (where == Where::in_zone && !IsInSubRoom()) return false;
  if (where == Where::in_room && (IsInSubRoom() || !GetCurrentInv().empty())) return false;
  return DropTest(item, target, holder);
}
