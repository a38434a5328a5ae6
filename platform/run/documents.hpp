// What the player takes home.
#pragma once
#include <string>
#include <string_view>

// Puts a baked picture into the documents folder, as <name>.png or under a number where that is taken. Answers where it
// is now, "" for nowhere.
std::string SaveToDocuments(std::string_view picture, const std::string& name);
