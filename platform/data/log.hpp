// The debug log: one line at a time, to standard error.
#pragma once
#include <string_view>

void Log(std::string_view line);
