// Where the game's files are: the project's own folder, what was baked from it, and the player's data.
#pragma once
#include <string>
#include <string_view>

std::string RootFile(std::string_view path);   // "assets/strings/x.txt" or "strings/x.txt", below the project
std::string BakedFile(std::string_view path);  // "art/..." and "sound/...", below the build folder
void SetBakedFolder(std::string folder);       // in place of the build folder
// The file with this ending among the baked pictures, the baked sounds or in the project; "" when there is none.
std::string FindFile(std::string_view path, std::string_view ending);
std::string ReadFile(const std::string& file);  // "" when it can't be read
std::string DataFolder();                       // profiles and settings
void SetDataFolder(std::string folder);
// Unless a folder was set: from now on one that has the player's settings, no profile, and goes with the program.
void SpareThePlayersData();
