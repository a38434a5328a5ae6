// Tables that anyone can add a row to: words in columns, one row a line. The first line names the columns, "-" leaves a
// place empty, "#" begins a comment.
#pragma once
#include <string_view>
#include <vector>

#include "platform/data/value.hpp"

// ReadTable("assets/shared/sound/music") reads music.txt: a record for each row. A faulty row stops the program.
std::vector<Value> ReadTable(std::string_view path);
