// Properties by name and by animation key.
#include "platform/scene/property_table.hpp"

#include <algorithm>
#include <numeric>
#include <unordered_map>

namespace {
#define ROW(name, ...) PropertyInfo{#name, &Properties::name},
const PropertyInfo TABLE[] = {OBJECT_PROPERTIES(ROW, ROW, ROW, ROW)};
#undef ROW

#define ROW(name, ...) &Properties::name,
#define SKIP(...)
constexpr double Properties::*NUMBERS[] = {OBJECT_PROPERTIES(ROW, SKIP, SKIP, SKIP)};
#undef ROW
#undef SKIP

size_t Distance(std::string_view a, std::string_view b) {
  std::vector<size_t> row(b.size() + 1);
  std::iota(row.begin(), row.end(), size_t(0));
  for (size_t i = 0; i < a.size(); ++i) {
    size_t corner = row[0]++;
    for (size_t j = 0; j < b.size(); ++j) {
      size_t change = corner + (a[i] != b[j]);
      corner = row[j + 1];
      row[j + 1] = std::min({change, row[j] + 1, corner + 1});
    }
  }
  return row.back();
}
}  // namespace

const PropertyInfo* FindProperty(std::string_view name) {
  static const auto INDEX = [] {
    std::unordered_map<std::string_view, const PropertyInfo*> index;
    for (auto& row : TABLE) index[row.name] = &row;
    return index;
  }();
  auto found = INDEX.find(name);
  return found == INDEX.end() ? nullptr : found->second;
}

std::string_view NearestProperty(std::string_view name) {
  std::vector<std::string_view> known;
  for (auto& row : TABLE) known.push_back(row.name);
  return NearestName(name, known);
}

double& NumberOf(Properties& properties, Key key) { return properties.*NUMBERS[static_cast<size_t>(key)]; }

std::string_view NearestName(std::string_view wrong, const std::vector<std::string_view>& known) {
  std::string_view best;
  size_t least = std::string_view::npos;
  for (auto name : known) {
    if (size_t distance = Distance(wrong, name); distance < least) {
      least = distance;
      best = name;
    }
  }
  return best;
}
