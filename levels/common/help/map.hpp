// What the game tells the map. A name that the map doesn't know is ignored. Defined with the map, interface/int_map.
#pragma once
#include <string_view>

// Rooms by their short name: "shore"
void VisitMapRoom(std::string_view room);                // entered: it is known, and the player is there
void UpdateMapTime(std::string_view part);               // "part2": the story has turned, the player's screen shows it
void LockMapRoom(std::string_view room, bool locked);    // no way there any more
void BarMapRoom(std::string_view room, bool barred);     // no way there out of the scene on screen
void ActiveTaskRoom(std::string_view room, bool on);     // something is to be done there
void ActiveCollectRoom(std::string_view room, bool on);  // a coin is still there

void MapSetTask();  // sets both marks of every room, before the map opens
