// What has happened in the story, and when a zone has nothing left to do.
#pragma once
#include <string>
#include <string_view>
#include <vector>

void SetEventDone(std::string_view event);
bool IsEventDone(std::string_view event);
bool AllDone(const std::vector<std::string>& events);
void LetHappen(std::string_view event);  // done, and all that follows from it
void SetEventStart(std::string_view event);
bool IsEventStart(std::string_view event);

// Once every event of the zone is done, and its coin taken, its gate goes and the zone closes.
void CheckZz(std::string_view room, std::string_view zone, int coin = 0);
