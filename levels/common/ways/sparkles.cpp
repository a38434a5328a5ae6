// Finds the sparkles of a place once, then switches them all.
#include "levels/common/ways/sparkles.hpp"

#include <map>

#include "platform/platform.hpp"
#include "shared/names.hpp"

namespace {
constexpr const char *ON = "assets/levels/common/fx/sparkle_effect", *OFF = "assets/levels/common/fx/sparkle_empty";
PerLevel<std::map<std::string, std::vector<std::string>, std::less<>>> sparkles;

void Collect(const std::string& object, std::vector<std::string>& found) {
  for (auto& child : Children(object)) {
    if (GetObjectPrefix(child) == "gfx") found.push_back(child);
    Collect(child, found);
  }
}
}  // namespace

void TurnChildGfx(const std::vector<std::string>& parents, std::string_view key, bool on) {
  auto known = sparkles->find(key);
  if (known == sparkles->end()) {
    known = sparkles->emplace(key, std::vector<std::string>()).first;
    for (auto& parent : parents) Collect(parent, known->second);
  }
  for (auto& sparkle : known->second) Set(sparkle, {.res = on ? ON : OFF});
}
