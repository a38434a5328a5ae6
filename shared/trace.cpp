// Tags, time stamps and tables for the debug log.
#include "shared/trace.hpp"

#include <ctime>

#include "platform/platform.hpp"

namespace {
constexpr std::string_view TAGS[] = {"[ cmn.UNKNOWN ]", "[ cmn.INFO ]   ", "[ cmn.MESSAGE ]", "[ cmn.WARNING ]",
                                     "[ cmn.ERROR ]  "};

bool IsTable(const Value& value) { return value.IsList() || value.IsRecord(); }

std::string AsText(const Value& value) {
  if (value.IsBool()) return value.Bool() ? "true" : "false";
  return IsTable(value) ? "table" : value.Text("nil");
}

// A list's keys are its places, from 1.
std::vector<std::pair<std::string, Value>> Entries(const Value& table) {
  std::vector<std::pair<std::string, Value>> entries(table.Fields().begin(), table.Fields().end());
  for (auto& item : table.Items()) entries.emplace_back(std::to_string(entries.size() + 1), item);
  return entries;
}

std::string TimeStamp() {
  std::time_t now = std::time(nullptr);
  char text[32];
  return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", std::localtime(&now))};
}
}  // namespace

void LogTrace(LogLevel level, std::string_view text) {
  if (IsCheatBuild() && IsEditorBuild() && level != LogLevel::info)
    Log(std::string(TAGS[static_cast<int>(level) - 1]) + " || " + std::string(text));
}
void LogTrace(std::string_view text) { LogTrace(LogLevel::unknown, text); }

void cmn::LogTrace(const Value::List& values) {
  std::string line = TimeStamp() + " ";
  bool several = values.size() > 1;
  for (auto& value : values) {
    if (IsTable(value)) line += (several ? "\ntable\n" : "") + TableToString(value, 1);
    else line += AsText(value) + (several ? "; " : "");
  }
  Log(line);
}

std::string TableString(const Value& table, std::string_view prefix) {
  std::string text;
  for (auto& [key, value] : Entries(table)) text += "\n" + std::string(prefix) + key + "=>" + AsText(value);
  return text;
}

std::string TableToString(const Value& table, int depth, std::string_view line_end, std::string_view indent) {
  std::string text(IsTable(table) && depth == 0 ? line_end : "");
  for (auto& [key, value] : Entries(table)) {
    for (int i = 0; i < depth; ++i) text += indent;
    text += key + " = " + (value.IsText() ? "'" + value.Text() + "'" : AsText(value)) + std::string(line_end);
    text += TableToString(value, depth + 1, line_end, indent);
  }
  return text;
}
