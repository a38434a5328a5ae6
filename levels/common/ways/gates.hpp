// Gates: the ways between rooms, scenes, puzzles and zones. Scene files bind them.
#pragma once
#include <string_view>

void GotoRm(std::string_view name);
void GotoHo(std::string_view name);
void GotoMg(std::string_view name);
void GotoZz(std::string_view name);
void GateMouseEnter(int cursor, std::string_view title, std::string_view gate);  // it lights up, and its title shows
void GateMouseLeave(std::string_view gate);
