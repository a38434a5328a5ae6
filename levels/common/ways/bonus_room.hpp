// Rooms of the menu that can be visited out of a chapter: achievements, coins, keepsakes, credits.
#pragma once
#include <string>
#include <string_view>

void EnterBonusRm(std::string_view room);  // the play screen's widgets go until ExitBonusRm
void ExitBonusRm();
std::string GetBonusRm();  // from the request until it has closed, else ""

inline constexpr std::string_view BONUS_ROOM = "bonus room";  // why they are away
