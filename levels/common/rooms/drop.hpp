// May this thing be used on that one? The engine's drop test, held back while something is in the way.
#pragma once
#include <string_view>

enum class Where { anywhere, in_zone, in_room };  // in_room: only while no zone and no item's close-up is open
bool ApplyObj(std::string_view item, std::string_view target, Where where = Where::anywhere,
              std::string_view holder = "");

// False where the pointer is on the gate to another place: that answers for no neighbour, however far the item reaches.
bool MayAnswer(std::string_view place);
