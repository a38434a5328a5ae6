// What an object's name tells.
#include "shared/names.hpp"

std::string GetObjectName(std::string_view name) {
  size_t underscore = name.find('_');
  return underscore == std::string_view::npos ? "" : std::string(name.substr(underscore + 1));
}

std::string GetObjectPrefix(std::string_view name) {
  size_t underscore = name.find('_');
  return underscore == std::string_view::npos ? "" : std::string(name.substr(0, underscore));
}

bool IsGate(std::string_view name) {
  std::string prefix = GetObjectPrefix(name);
  return prefix == "grm" || prefix == "gzz" || prefix == "gho" || prefix == "gmg";
}

std::string StoryName(std::string_view name) {
  if (name.ends_with(TWIN)) name.remove_suffix(TWIN.size());
  return std::string(name);
}
