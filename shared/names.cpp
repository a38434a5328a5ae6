// The two halves of an object's name.
#include "shared/names.hpp"

std::string GetObjectName(std::string_view name) {
  size_t underscore = name.find('_');
  return underscore == std::string_view::npos ? "" : std::string(name.substr(underscore + 1));
}

std::string GetObjectPrefix(std::string_view name) {
  size_t underscore = name.find('_');
  return underscore == std::string_view::npos ? "" : std::string(name.substr(0, underscore));
}

std::string StoryName(std::string_view name) {
  if (name.ends_with(TWIN)) name.remove_suffix(TWIN.size());
  return std::string(name);
}
