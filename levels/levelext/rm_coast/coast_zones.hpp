// The coast's zones that have a file of their own, and what they share.
#pragma once
#include "levels/common/rooms/room_table.hpp"

namespace coast {
Zone LighthouseEntrance();
Zone Signpost();
Zone Telescope();

PickRow PieceOfEye(int number);

// While `play` runs, a thing comes to light after so many seconds, from a little way off.
Show Uncovers(Show play, std::string thing, double after, Point from = {});
}  // namespace coast
