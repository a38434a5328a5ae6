// Every text that a player reads, by id, from the tables in strings/.
#pragma once
#include <string>
#include <string_view>

void LoadStrings();  // all tables; again at every level start
void AddStrings(std::string_view table,
                std::string_view file);   // the text of one table; the file's name is for the log
std::string String(std::string_view id);  // the id itself when there is none
