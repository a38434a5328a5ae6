// Keeps the names that were asked for in vain.
#include "platform/scene/missing.hpp"

#include <set>
#include <unordered_set>

#include "platform/data/strings.hpp"
#include "platform/run/engine.hpp"
#include "platform/scene/scene.hpp"

namespace {
std::set<std::string> missing_names;
std::unordered_set<std::string> gone_names;  // grows with every object of the game
}  // namespace

void NoteMissing(std::string_view kind, std::string_view name) {
  missing_names.insert(std::string(kind) + ":" + std::string(name));
}

void NoteIfUnwritten(std::string_view text) {
  if (text.find('_') != text.npos && text.find(' ') == text.npos && String(text) == text) NoteMissing("text", text);
}

void NoteMissingObject(const std::string& name) {
  if (!gone_names.contains(name)) missing_names.insert(name);
}

void NoteGoneObject(const std::string& name) {
  if (Running()) gone_names.insert(name);  // at the end all go, and their names are forgotten
}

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
