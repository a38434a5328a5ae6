// Object names: a type prefix, an underscore and the name proper (rm_shore, zz_drownedchest_2).
#pragma once
#include <string>
#include <string_view>

std::string GetObjectName(std::string_view name);    // "shore"; "" without an underscore
std::string GetObjectPrefix(std::string_view name);  // "rm"
bool IsGate(std::string_view name);                  // to a room, zone, search or puzzle

inline constexpr std::string_view TWIN = "_scr";  // ends the name of a scene that is played again
std::string StoryName(std::string_view name);     // "ho_darkgrotto" of "ho_darkgrotto_scr"; any other name stays
