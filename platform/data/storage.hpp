// Player profiles and the saved root. What is written can't be lost: see json_file.hpp.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "platform/data/value.hpp"

Value& Root();  // the saved root `zv_global`, read and written in place

enum class ProfileStatus { ready, none, error };  // error: nobody can tell any more who played
ProfileStatus CurrentProfileStatus();
std::string CurrentProfile();         // "" without one
std::vector<std::string> Profiles();  // in creation order
bool SetCurrentProfile(std::string_view name);
bool AddProfile(std::string_view name);  // the first one becomes current
void DeleteProfile(std::string_view name);

bool LoadRoot();        // replaces the root by the current profile's; false, and no change, when there was none to read
void ResetRoot();       // an empty root that belongs to no profile yet
bool StoreRoot();       // the root and the profile list; nothing without a profile
bool RootIsProfiles();  // loaded or stored for the current profile, so that it may be stored without a call
// A load since the last question found neither the newest nor the last good copy readable: the player is told once.
bool RootWasDamaged();

// The program's start reads the profiles; a level switch, after storing, keeps the root in memory and the next
// LoadRoot gives it back. What the new level writes before that doesn't count.
void OpenStorage();
// Two windows on the same saves would each write its own state over the other's, so only one opens. The lock goes with
// the program, however that ends.
bool IsOpenElsewhere();
void KeepRootForNextLevel();
