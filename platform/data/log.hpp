// The debug log, to standard error.
#pragma once
#include <string>
#include <string_view>

void Log(std::string_view line);

// Over a fault in the game's own data files: the message names file, line and remedy.
[[noreturn]] void StopWithFault(const std::string& message);
