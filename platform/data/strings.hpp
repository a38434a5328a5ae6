// Every text that a player reads, by id, from the tables in strings/.
#pragma once
#include <string>
#include <string_view>

void LoadStrings();  // all tables; again at every level start
// One table more. The file's name is for the log.
void AddStrings(std::string_view table, std::string_view file);
std::string String(std::string_view id);  // the id itself when there is none
