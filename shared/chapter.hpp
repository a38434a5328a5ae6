// A chapter: its rooms, its events in the order of the story, and how a saved game becomes a living one.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/data/value.hpp"

// One event of the story: where it happens, and what must be done before.
struct ProgressRow {
  std::string event, room;
  std::vector<std::string> needs{};
};

struct Chapter {
  std::string level;          // "level1"
  std::string progress_type;  // "std", "ext" or "scr"
  std::string start_room;
  std::vector<std::string> room_names;  // in play order; those without a module yet are left out
  std::vector<ProgressRow> progress;    // in the order in which a load replays it
  std::vector<std::string> menu_rooms{};
  std::map<std::string, std::string, std::less<>> exitroom{};  // of hidden-object scenes and mini-games
};
Chapter& GetChapter();  // the running one; in the menu the last one that ran

// Binds a level's start to its name; the parameter is that of the level switch.
struct LevelModule {
  LevelModule(std::string_view name, std::function<void(std::string_view parameter)> start);
};
bool LevelExists(std::string_view name);
void LevelLoad(Chapter chapter, std::string_view parameter);
void MenuLoad(std::string_view parameter, const std::vector<std::string>& rooms);
void LevelSwitch(std::string_view level, std::string_view parameter = "");
bool IsInMenu();
std::string MenuParameter();  // "" at the program start, "game", "mysteryroom"

// The saved records of the running progress type.
std::string ProgressType();
Value& ProgressTable();                      // of the running type
Value& ProgressCommon();                     // its record `common`
Value& EventRecord(std::string_view event);  // made when missing
const ProgressRow* FindProgressRow(std::string_view event);
