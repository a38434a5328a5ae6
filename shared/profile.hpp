// Player profiles: what a new saved root holds, choosing a profile, starting a story anew.
#pragma once
#include <string>
#include <string_view>

void ProfileInit();  // a root with the defaults; stores nothing
void ProfileSet(std::string_view name, bool is_new = false);
std::string ProfileNameTrim(std::string_view name);
void ProgressReset(std::string_view progress_type, bool keep_gamewin = false);
