// Inside the headless run: what scene, save and game can be asked.
#pragma once
#include <optional>
#include <string>
#include <string_view>

struct Failure {
  std::string reason;
};

// The answer to "get spr_lamp.alp" or "room"; nothing when it is no question.
std::optional<std::string> Ask(std::string_view line);
