// Keeps the names that were asked for in vain.
#include "platform/scene/missing.hpp"

#include <set>

#include "platform/data/strings.hpp"
#include "platform/scene/scene.hpp"

namespace {
std::set<std::string, std::less<>> gone_names, missing_names;
}

void NoteMissing(std::string_view kind, std::string_view name) {
  missing_names.insert(std::string(kind) + ":" + std::string(name));
}

void NoteIfUnwritten(std::string_view text) {
  if (text.find('_') != text.npos && text.find(' ') == text.npos && String(text) == text) NoteMissing("text", text);
}

void NoteMissingObject(const std::string& name) {
  if (!gone_names.contains(name)) missing_names.insert(name);
}

void NoteGoneObject(std::string_view name) { gone_names.emplace(name); }

std::vector<std::string> MissingNames() {
  std::vector<std::string> names;
  for (auto& name : missing_names)
    if (!gone_names.contains(name) && !Exists(name)) names.push_back(name);
  return names;
}

void ForgetNames() {
  gone_names.clear();
  missing_names.clear();
}
