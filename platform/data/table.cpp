// Reads tables of words in columns.
#include "platform/data/table.hpp"

#include <charconv>
#include <sstream>
#include <string>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"

namespace {
std::vector<std::string> Words(const std::string& line) {
  std::istringstream in(line.substr(0, line.find('#')));
  std::vector<std::string> words;
  for (std::string word; in >> word;) words.push_back(word);
  return words;
}

Value NumberOrText(const std::string& word) {
  double number = 0;
  auto [end, fault] = std::from_chars(word.data(), word.data() + word.size(), number);
  if (word == "-") return {};
  if (fault == std::errc() && end == word.data() + word.size()) return number;
  return word;
}
}  // namespace

std::vector<Value> ReadTable(std::string_view path) {
  auto file = RootFile(std::string(path) + ".txt");
  std::istringstream lines(ReadFile(file));
  std::vector<std::string> columns;
  std::vector<Value> rows;
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    auto words = Words(line);
    if (words.empty()) continue;
    if (columns.empty()) {
      columns = words;
      continue;
    }
    if (words.size() != columns.size()) {
      StopWithFault(file + ":" + std::to_string(number) + ": " + std::to_string(columns.size()) +
                    " words are wanted, one for each column; \"-\" stands for none");
    }
    Value row;
    for (size_t i = 0; i < words.size(); ++i) row[columns[i]] = NumberOrText(words[i]);
    rows.push_back(std::move(row));
  }
  if (columns.empty()) StopWithFault(file + ": the table is missing");
  return rows;
}
