// Rewards for the way the player plays, and the stopwatches that some of them need. The table is achievements.txt.
#pragma once
#include <string>
#include <string_view>

void InitAchievements();                  // the saved record of a new root
std::string GetNameAchiev(int position);  // "" where there is none
int GetPosAchiev(std::string_view name);  // -1 for an unknown one
void GiveAchiev(std::string_view name);
void CountForAchiev(std::string_view counter);  // one more: "get_collect2", "win_mg"
void CountHardMode(int gamemode);               // a game mode was applied
void CountHardModeAnew();                       // the main story begins again

// Searches. The scene is the room, zone or item that holds them.
void PassingHoStart(std::string_view scene);
void PassingHoStop(std::string_view scene);
void PassingHoCheck(std::string_view scene);  // something was found
void PassingHoWin(std::string_view scene);

// Puzzles, by short name ("carts").
void PassingMgStart(std::string_view puzzle);
void PassingMgStop(std::string_view puzzle);
void PassingMgWin(std::string_view puzzle);

void PassingStop();  // the player leaves the chapter or the program, maybe in the middle of one

void PassingSecretWin();    // a replayed scene was won
void PassingHardCoreWin();  // the last story is over
