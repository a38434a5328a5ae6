// Reads the text tables: UTF-8, one `id = text` a line.
#include "platform/data/strings.hpp"

#include <algorithm>
#include <filesystem>
#include <map>
#include <sstream>
#include <vector>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"

namespace {
std::map<std::string, std::string, std::less<>> texts;
bool only_from_files = false;

std::string WithLineBreaks(std::string text) {
  for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos; ++at) text.replace(at, 2, "\n");
  return text;
}
}  // namespace

void LoadStrings() {
  if (only_from_files) return;
  texts.clear();
  std::error_code fault;
  std::vector<std::string> files;
  for (auto& file : std::filesystem::directory_iterator(RootFile("strings"), fault))
    if (file.path().extension() == ".txt") files.push_back(file.path());
  std::ranges::sort(files);
  for (auto& file : files) AddStrings(ReadFile(file), file);
  only_from_files = true;
}

void AddStrings(std::string_view table, std::string_view file) {
  only_from_files = false;
  std::istringstream lines{std::string(table)};
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    if (line.ends_with('\r')) line.pop_back();
    if (line.empty() || line[0] == '#') continue;
    // Blanks at the end belong to the text, and an empty text may have lost the one behind its "=".
    auto equals = (line + ' ').find(" = ");
    auto text = equals == std::string::npos ? "" : line.substr(std::min(equals + 3, line.size()));
    if (equals == std::string::npos || !texts.emplace(line.substr(0, equals), WithLineBreaks(text)).second)
      Log(std::string(file) + ":" + std::to_string(number) + ": not a new `id = text`: " + line);
  }
}

std::string String(std::string_view id) {
  auto found = texts.find(id);
  return found == texts.end() ? std::string(id) : found->second;
}
