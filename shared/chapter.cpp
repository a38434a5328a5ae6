// Program start, level switch, and the load that rebuilds a chapter from its saved events.
#include "shared/chapter.hpp"

#include <algorithm>

#include "platform/data/spelling.hpp"
#include "platform/platform.hpp"
#include "platform/run/headless.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/cursors.hpp"
#include "shared/device.hpp"
#include "shared/events.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/interface/widget.hpp"
#include "shared/profile.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/rules.hpp"
#include "shared/start_checks.hpp"
#include "shared/start_options.hpp"
#include "shared/zones.hpp"

namespace {
using Start = std::function<void(std::string_view)>;
std::map<std::string, Start, std::less<>>& Levels() {
  static std::map<std::string, Start, std::less<>> levels;
  return levels;
}

struct RunningLevel {
  std::string progress_type, menu_parameter;
  std::vector<std::string> menu_rooms;
  bool in_menu = false;
};
PerLevel<RunningLevel> running;
Chapter chapter;  // also read in the menu, after its level has ended

// A phone that still lacks some of the game's files gets no further than a picture, until it starts the game again.
bool WaitsForExpansion() {
  if (Platform() != "android") return false;
  std::string state = ExpansionState();
  Log("public.Start need_download_obb = " + state);
  if (state != "download" && state != "error") return false;
  Attach("spr_common_loading", "zv_level_internal");
  Set("spr_common_loading", {.alp = 1, .visible = true, .active = true, .input = true});
  Set("txt_common_loading", {.text = state == "error" ? "str_obb_error" : "str_obb_progress"});
  if (state == "download") SetPinchMode(false), Send("Command_Level_SetZoom", {{"zoom", false}});
  return true;
}

void StartLevelNamed(std::string_view level, std::string_view parameter) {
  AwaitPictures({"cursors", "shared", "interface", "levels/common", "levels/menu/rm_intro", "levels/menu/rm_menu"});
  LoadModule("shared/common");
  if (WaitsForExpansion()) return;
  InitRooms();
  InitZones();
  InterfaceInit();
  rules::Init();
  Attach("cmn_timers", "zv_level_internal");
  WatchSaves();
  LogScreenSize();
  StartPlace place = ReadStartOptions(level, parameter);
  if (!LevelExists(place.level)) {
    Log("no level " + place.level + "; the menu starts");
    place = {"menu", level.empty() ? "" : "game"};
  }
  Levels().find(place.level)->second(place.parameter);
}

const struct Registration {
  Registration() {
    OnLevelStart(StartLevelNamed);
    WhenReady([] {
      return Get(GetCurrentRoom()).input && Exists(GetCurrentRoom()) && Parent(GetCurrentRoom()) == "zv_level_internal";
    });
  }
} registration;

void InitModule(std::string_view level, const std::string& name) {
  LoadModule(ModulePath(level, name));
  Attach(name, "room_hub");
  if (Room* room = FindRoom(name)) room->Init();
}

void InitModules(std::string_view level, const std::vector<std::string>& names) {
  for (auto& name : names) InitModule(level, name);
}

// Everything before the event has happened, the rest has not; without an event nothing has.
void JumpTo(std::string_view event) {
  int done = event.empty() ? 0 : 1;
  for (auto& row : chapter.progress) {
    if (row.event == event) done = 0;
    ProgressTable()[row.event] = {{"done", done}, {"start", done}};
  }
}

// A save may come from a game whose story lacked an event or named it otherwise. What has led on has happened.
void FillGapsBefore(const ProgressRow& row) {
  for (auto& need : row.needs) {
    if (std::as_const(ProgressTable())[need].IsRecord()) continue;
    EventRecord(need)["done"] = 1;
    FillGapsBefore(*FindProgressRow(need));
  }
}

void ReplaySavedEvents() {
  for (auto& row : chapter.progress)
    if (IsEventDone(row.event)) FillGapsBefore(row);
  for (auto& row : chapter.progress) {
    Value& record = EventRecord(row.event);
    if (record["done"].Bool() || record["start"].Bool()) AddSubscribersToQueue(row.event);
  }
}

// Of the chapter's items, which are seen in every room, and of these rooms.
Folders FoldersOf(std::vector<std::string> modules) {
  Folders folders;
  modules.insert(modules.begin(), chapter.level + "_inv");
  for (auto& name : modules)
    if (Module* module = FindModule(name)) folders.push_back(module->Folder());
  return folders;
}

// With a misspelt name an event would never be due, or nobody be led to it.
void CheckStory() {
  std::vector<std::string_view> events, rooms(chapter.room_names.begin(), chapter.room_names.end());
  for (auto& row : chapter.progress) events.push_back(row.event);
  auto check = [](const ProgressRow& row, const std::string& name, const std::vector<std::string_view>& known,
                  const std::string& list) {
    if (std::ranges::find(known, name) == known.end())
      StopWithFault("the story of " + chapter.level + ": " + row.event + " names " + name + "; the nearest of its " +
                    list + " is " + std::string(NearestName(name, known)));
  };
  for (auto& row : chapter.progress) {
    if (!row.room.empty()) check(row, row.room, rooms, "room_names");
    for (auto& need : row.needs) check(row, need, events, "events");
  }
}

std::string RoomToEnter() {
  std::string saved = ProgressCommon()["currentroom"].Text();
  bool known = std::find(chapter.room_names.begin(), chapter.room_names.end(), saved) != chapter.room_names.end();
  return known ? saved : chapter.start_room;
}
}  // namespace

Chapter& GetChapter() { return chapter; }

LevelModule::LevelModule(std::string_view name, Start start) { Levels()[std::string(name)] = std::move(start); }

bool LevelExists(std::string_view name) { return Levels().contains(name); }

std::string ModulePath(std::string_view level, const std::string& module) {
  return "levels/" + std::string(level) + "/" + module + "/" + module;
}

void LevelLoad(Chapter loaded, std::string_view parameter) {
  chapter = std::move(loaded);
  running->progress_type = chapter.progress_type;
  CheckStory();
  InitModules(chapter.level, chapter.room_names);
  InitModules("menu", chapter.menu_rooms);
  BakeInThisOrder(FoldersOf(chapter.room_names));
  if (!LoadProfile()) Log("FATAL ERROR!!! Save doesn't exist!");
  Root()["currentprogress"] = chapter.progress_type;
  ProgressCommon()["chapter"] = chapter.level;
  InventoryAutoHideLoad();
  ButtonHintReload(std::clamp(ProgressCommon()["hinttimer"].Number(), 0.0, 1.0));
  if (auto jump = JumpAtStart(parameter)) {
    ProgressCommon()["currentroom"] = jump->room.empty() ? chapter.start_room : jump->room;
    JumpTo(jump->event);
  }
  ReplaySavedEvents();
  UpdateGameMode(GetGameMode());
  for (auto& name : chapter.room_names)
    if (Room* room = FindRoom(name)) room->Load();
  ShowCursor(CURSOR_DEFAULT);
  SetAutosave(true);
  GotoRoom(RoomToEnter());
  CheaterReset();
}

void MenuLoad(std::string_view parameter, std::vector<std::string> rooms) {
  if (!LoadProfile()) {
    Log("MenuLoad: no saved game");
    if (CurrentProfileStatus() == ProfileStatus::ready) ProfileSet(CurrentProfile(), true);
  }
  running->menu_parameter = parameter;
  InitModules("menu", rooms);
  running->menu_rooms = std::move(rooms);
  ShowCursor(CURSOR_DEFAULT);
  running->in_menu = true;
  EnableShowWindow(false);
  std::string room = parameter.empty() ? "rm_intro" : parameter == "mysteryroom" ? "rm_mysteryroom" : "rm_menu";
  Log("MenuLoad startroom = " + room + "; is_fromgame = " + (parameter.empty() ? "nil" : std::string(parameter)));
  GotoRoom(room);
}

void LevelSwitch(std::string_view level, std::string_view parameter) {
  Send("Command_Level_CanShowLoading", {{"visible", true}});
  SwitchLevel(level, parameter);
}

bool EntersByReload(const std::string& room) {
  if (!MustLoadAgainFor(FoldersOf({room}))) return false;
  rules::ApplicationClose();
  ProgressCommon()["currentroom"] = room;
  LevelSwitch(chapter.level);
  return true;
}

void AwaitMenuRoom(const std::string& room) {
  if (CatchUpOn("levels/menu/" + room)) InitModule("menu", room);
}

bool IsInMenu() { return running->in_menu; }
std::string MenuParameter() { return running->menu_parameter; }
std::vector<std::string> LevelRooms() { return IsInMenu() ? running->menu_rooms : chapter.room_names; }

std::string ProgressType() {
  return running->progress_type.empty() ? Root()["currentprogress"].Text("std") : running->progress_type;
}

const ProgressRow* FindProgressRow(std::string_view event) {
  for (auto& row : chapter.progress)
    if (row.event == event) return &row;
  return nullptr;
}

void CheckPrgRules() {
  for (auto& row : chapter.progress)
    for (auto& need : row.needs)
      if (!FindProgressRow(need)) Log("Error: rule " + need + " does not exist");
}
