// What has happened in the story, as the saved game keeps it: a record for each event, and one in common.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "platform/data/value.hpp"

Value& ProgressTable();   // of the running progress type
Value& ProgressCommon();  // its record `common`
Value& ProgressCommon(std::string_view progress_type);
bool StoryIsKnown(std::string_view progress_type);  // begun, or won before
bool StoryIsOver(std::string_view progress_type);   // won, and not begun again
Value& EventRecord(std::string_view event);         // made when missing

void SetEventDone(std::string_view event);
bool IsEventDone(std::string_view event);
void SetEventStart(std::string_view event);
bool IsEventStart(std::string_view event);
bool AllDone(const std::vector<std::string>& events);
void LetHappen(std::string_view event);                         // done, and all that follows from it
bool FirstTime(std::string_view event, std::string_view flag);  // true once in a story: then its record has the flag
