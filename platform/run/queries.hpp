// What text commands can ask: about scene and save, and whatever the game adds.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

//   const Query room("room", [](std::string_view) { return GetCurrentRoom(); });
struct Query {
  Query(std::string_view name, std::function<std::string(std::string_view words)> answer);
};

struct Failure {
  std::string reason;
};

// The answer to "get spr_lamp.alp" or "room"; nothing when it is no question.
std::optional<std::string> Ask(std::string_view line);
