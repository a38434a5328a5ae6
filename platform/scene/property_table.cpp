// Properties by name and by animation key.
#include "platform/scene/property_table.hpp"

#include <unordered_map>

#include "platform/data/spelling.hpp"

namespace {
#define ROW(name, ...) PropertyInfo{#name, &Properties::name},
const PropertyInfo TABLE[] = {OBJECT_PROPERTIES(ROW, ROW, ROW, ROW)};
#undef ROW

#define ROW(name, ...) &Properties::name,
#define SKIP(...)
constexpr double Properties::*NUMBERS[] = {OBJECT_PROPERTIES(ROW, SKIP, SKIP, SKIP)};
#undef ROW
#undef SKIP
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
