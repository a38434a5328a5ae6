// A chapter: its rooms, its events in the order of the story, and how a saved game becomes a living one.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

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
};
Chapter& GetChapter();       // the running one; in the menu the last one that ran
std::string ProgressType();  // of the running one; in the menu that of the story last played
const ProgressRow* FindProgressRow(std::string_view event);
void CheckPrgRules();  // logs each prerequisite that is no event of the running chapter

// Binds a level's start to its name; the parameter is that of the level switch.
struct LevelModule {
  LevelModule(std::string_view name, std::function<void(std::string_view parameter)> start);
};
bool LevelExists(std::string_view name);
std::string ModulePath(std::string_view level, const std::string& module);  // "levels/level1/rm_shore/rm_shore"
void LevelLoad(Chapter chapter, std::string_view parameter);
void MenuLoad(std::string_view parameter, std::vector<std::string> rooms);
void LevelSwitch(std::string_view level, std::string_view parameter = "");
// A room that wasn't baked when the chapter began is entered as a saved game is, after a wait for its pictures.
bool EntersByReload(const std::string& room);
void AwaitMenuRoom(const std::string& room);  // such a room holds no story, so it alone is loaded again
bool IsInMenu();
std::string MenuParameter();            // "" at the program start, "game", "mysteryroom"
std::vector<std::string> LevelRooms();  // those with a module, of the chapter or the menu
