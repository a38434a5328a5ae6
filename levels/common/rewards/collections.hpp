// What is collected beside the story: coins, keepsakes and changing objects. Each is taken once for good, whatever
// story is played again.
#pragma once
#include <string_view>

#include "platform/data/value.hpp"

inline constexpr int COINS = 32;
Value& CoinRecord(int coin);  // as it is saved

void InitCollections();  // the saved records of a new root
void GetCollect2(int coin, std::string_view sprite = "");
bool IsGetCollect2(int coin);  // also true for coin 0, which is none
void GetCollectItem(std::string_view event);
void GetMorphItem(std::string_view event);
void MorphItemMorphing();  // starts the changing object of the room on screen
void LoadCollections();    // right after a chapter has loaded: what was taken stays taken
void AddPageDiary(int page);
