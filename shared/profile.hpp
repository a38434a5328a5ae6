// Player profiles: what a new saved root holds, choosing a profile, starting a story anew.
#pragma once
#include <string>
#include <string_view>

#include "platform/time/act.hpp"

void ProfileInit();  // a root with the defaults; stores nothing
// The current profile's root, put right where it lacks something or names an unknown chapter. Without one that can be
// read the root in memory stays, put right in the same way; false then.
bool LoadProfile();
void ProfileSet(std::string_view name, bool is_new = false);
Act WatchSaves();  // at every level start: the player is told once when his game can't be saved
std::string ProfileNameTrim(std::string_view name);
void ProgressReset(std::string_view progress_type, bool restart = false);
bool IsFirstPlay();  // an edition that keeps the guide from new players says true; this one never does
