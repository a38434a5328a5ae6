// The zones of Redbeard's house that have a file of their own.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace redbeardhouse {
Zone Portrait();
Zone Safe();

// What the room's view shows of a zone.
inline std::string Afar(const std::string& part) { return "spr_redbeardhouse_state_" + part; }
}  // namespace redbeardhouse
