// What stands around a puzzle: its buttons, its skip timer, its record. Without a name, that of the room on screen.
#pragma once
#include <string>
#include <string_view>

bool MiniGameShow(std::string_view puzzle = "");  // true the first time, which marks win_<puzzle> started
bool MiniGameHide(std::string_view puzzle = "");  // before the puzzle is marked won; true when its buttons went
std::string CurrentMiniGame();                    // "bag_mg"; "" while no puzzle is up
std::string RulesText();                          // of the puzzle on screen: "ifo_carts_part2"
