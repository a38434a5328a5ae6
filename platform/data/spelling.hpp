// For faults in the game's own files: what a misspelt name was probably meant to be.
#pragma once
#include <string_view>
#include <vector>

std::string_view NearestName(std::string_view wrong, const std::vector<std::string_view>& known);
