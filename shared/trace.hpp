// The game's two ways into the debug log: lines with a level, for those who work on it, and lines with the time.
#pragma once
#include <string>
#include <string_view>

#include "platform/data/value.hpp"

enum class LogLevel { unknown = 1, info, message, warning, error };

// Only in a build with cheats and editor, and never at the level `info`.
void LogTrace(LogLevel level, std::string_view text);
void LogTrace(std::string_view text);

namespace cmn {
void LogTrace(const Value::List& values);  // in every build
}

std::string TableString(const Value& table, std::string_view prefix);  // its own entries, "key=>value"
// All of it, a line for each entry, what is nested further in.
std::string TableToString(const Value& table, int depth = 0, std::string_view line_end = "\n",
                          std::string_view indent = "\t");
