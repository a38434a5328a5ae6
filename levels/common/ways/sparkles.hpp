// The sparkles that mark places worth a closer look.
#pragma once
#include <string>
#include <string_view>
#include <vector>

// Switches every emitter gfx_... below the parents. A key stands for one set of parents for the whole level.
void TurnChildGfx(const std::vector<std::string>& parents, std::string_view key, bool on);
