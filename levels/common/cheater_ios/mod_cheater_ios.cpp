// A debug panel for fingers. Nothing loads it by itself: the console does, with cheater_ios.Init(). The other debug
// tools are in shared/cheater/; this one is looked for here, by its path.
#include <algorithm>

#include "levels/common/touch/touch.hpp"
#include "levels/common/ways/back_key.hpp"
#include "shared/chapter.hpp"
#include "shared/cheater/cheater.hpp"
#include "shared/events.hpp"
#include "shared/interface/buttons.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/widget.hpp"
#include "shared/profile.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"

namespace {
using cheater::Rgb, cheater::Tint;

// A panel of buttons that jump to chapters, complete events, change rooms and search the event
// list. Init puts it on the widget layer, and CheIOS_Cheater sorts out which button was meant.
// Events and rooms share one list, filled by BeginList, then AddRow for each row, then EndList.
// The panel's state lasts for the level: the scroll ratio, the last letter, and the events behind
// the rows, which the search colours. A press on a row ends in CheIOS_clk, which hides the list
// and resets search and thumb.
const std::string BUTTONS = "wnd_dialog_cheater_button", LIST_PANEL = "obj_dialog_cheater_list_full",
                  LIST = "obj_dialog_cheater_list", THUMB = "spr_dialog_cheater_scroll",
                  KEYBOARD = "obj_dialog_cheater_keyboard", TYPED = "txt_dialog_cheater_keyboard",
                  RESULT = "txt_dialog_cheater_keyboard_info", FOLDER = "assets/levels/common/cheater_ios/";
const std::string CHAPTER_BUTTONS[] = {"level1", "level2", "level3", "level4", "levelscr", "levelalt"};
constexpr double ROW_HEIGHT = 32, LIST_TOP = -233, THUMB_TRAVEL = 474;
constexpr int ROWS_IN_VIEW = 16;
constexpr size_t LONGEST_SEARCH = 15;
constexpr Rgb WHITE{1, 1, 1}, GREY{0.5, 0.5, 0.5}, REDDISH{1, 0.7, 0.7}, BLUISH{0.7, 0.7, 1}, GREENISH{0.7, 1, 0.7};

struct TouchPanel {
  double value = 0;  // how far the list moves for each unit of the thumb
  std::string old_char;
  std::map<std::string, std::string> progress_rows;  // their events
};
PerLevel<TouchPanel> panel;

bool Has(const std::string& name, const std::string& part) { return name.find(part) != std::string::npos; }
void Show(const std::string& object, bool on) {
  Set(object, {.alp = on ? 1 : 0, .visible = on, .active = on, .input = on});
}

// ---- The search

void ShowResult(const std::string& text, Rgb colour = {1, 1, 0}) {
  Set(RESULT, {.text = text});
  Tint(RESULT, colour);
}

// Rows whose event contains the typed text stay white and the others go dark. When nothing
// matches, all rows are white and only the message turns red, so one letter too many doesn't
// darken the whole list. An empty text is part of every name, so it whitens all rows and clears
// the message.
void SearchFor(const std::string& typed) {
  Set(TYPED, {.text = typed});
  auto found = std::ranges::count_if(panel->progress_rows, [&](auto& row) { return Has(row.second, typed); });
  for (auto& [row, event] : panel->progress_rows) Tint(row, !found || Has(event, typed) ? WHITE : Rgb{0.3, 0.3, 0.3});
  if (typed.empty()) ShowResult("");
  else if (found) ShowResult("Found: " + std::to_string(found));
  else ShowResult("Not Found", {1, 0, 0});
}

void CheIOS_ButtonFadeOn() {
  Click();
  if (!panel->old_char.empty()) FlashKey("wnd_cheater_ios_keyboard_" + panel->old_char);
}

void CheIOS_ButtonTap(const std::string& sign) {
  panel->old_char = sign;
  CheIOS_ButtonFadeOn();
  if (Get(TYPED).text.size() < LONGEST_SEARCH) SearchFor(Get(TYPED).text + sign);
}

void CheIOS_BackspaceTap() {
  CheIOS_ButtonFadeOn();
  std::string typed = Get(TYPED).text;
  // On an empty text size() - 1 wraps to the largest size, and substr cuts that down to nothing,
  // so the text stays empty.
  SearchFor(typed.substr(0, typed.size() - 1));
}

// ---- The lists

void CheIOS_clk() {
  Set(TYPED, {.text = ""});
  ShowResult("");
  Show(LIST_PANEL, false);
  Show(KEYBOARD, false);
  Set(THUMB, {.pos_y = 0});
  panel->value = 0;
}

// Both ends are places in the full event list. The next button passes ProgressFind() as last, so
// the ends are equal, while a row passes its own place and takes the events before it along. The
// room's handlers run afterwards, when the events are done.
void CheIOS_ProgressExecute(int last) {
  cheater::CompleteEvents(cheater::ProgressFind(), last);
  CallRoomEventHandlers(GetRecordedRoom());
}

void BeginList() {
  Create(Kind::obj, LIST, "obj_dialog_cheater_full");
  Set(LIST, {.pos_y = LIST_TOP});
  Set(THUMB, {.pos_y = 0});
  panel->progress_rows.clear();
}

// Answers the end of its objects' names.
std::string AddRow(const std::string& kind, int place, const std::string& text, Rgb colour, Callback press) {
  std::string row = "_dialog_cheater_" + kind + "_" + std::to_string(place);
  // The row's slot is the number of rows already in the list, while place only goes into its name:
  // place 7 after three rows gives _progress_7 at 3 * 32 = 96.
  size_t above = Children(LIST).size();
  Create(Kind::obj, "obj" + row, LIST);
  Set("obj" + row, {.pos_y = ROW_HEIGHT * double(above)});
  Create(Kind::spr, "spr" + row, "obj" + row);
  Set("spr" + row, {.res = FOLDER + "back_list", .event_mdown = [press] { press(), CheIOS_clk(); }});
  SetArea("spr" + row, AreaAround({240, ROW_HEIGHT}));
  Tint("spr" + row, above % 2 ? GREY : WHITE);
  Create(Kind::txt, "txt" + row, "obj" + row);
  Set("txt" + row, {.pos_x = -110, .pos_z = 1, .input = false, .res = FOLDER + "font"});
  Set("txt" + row, {.text = text, .disprawtext = true, .align = 0, .fontsize = 17});
  Tint("txt" + row, colour);
  return row;
}

void EndList(bool with_keyboard) {
  // Of 20 rows 4 don't fit, so the overflow is 4 * 32 = 128, and each of the thumb's 474 units
  // moves the list by 128 / 474, about 0.27. Up to 16 rows the overflow is 0 and the scroll bar is
  // hidden.
  double overflow = std::max(0.0, double(std::ssize(Children(LIST)) - ROWS_IN_VIEW) * ROW_HEIGHT);
  panel->value = overflow / THUMB_TRAVEL;
  Show("obj_dialog_cheater_scroll_full", overflow > 0);
  Show(LIST_PANEL, true);
  Show(KEYBOARD, with_keyboard);
}

Rgb ColourOfEvent(const std::string& event) {
  if (Has(event, "win_") || Has(event, "opn_")) return REDDISH;
  if (Has(event, "vid_") || Has(event, "clk_")) return BLUISH;
  return Has(event, "use_") ? GREENISH : WHITE;
}

void CheIOS_progress_update() {
  BeginList();
  int place = 0;
  for (auto& event : cheater::GetProgressNames()) {
    // Counted before the done events are skipped, because CheIOS_ProgressExecute needs the place
    // in the full list: with the first five done, the first row is number 6.
    ++place;
    if (IsEventDone(event)) continue;
    std::string row =
        AddRow("progress", place, event, ColourOfEvent(event), [place] { CheIOS_ProgressExecute(place); });
    if (Has(event, "win_")) Tint("spr" + row, REDDISH);
    panel->progress_rows["obj" + row] = event;
  }
  EndList(true);
}

void CheIOS_room_update() {
  BeginList();
  int place = 0;
  for (auto& room : LevelRooms())
    AddRow("room", ++place, room,
           Has(room, "mg_")   ? REDDISH
           : Has(room, "ho_") ? BLUISH
                              : WHITE,
           [room] { GotoRoom(room); });
  EndList(false);
}

void Scroll(double lift) {
  // A pointer at 257 without lift puts the thumb at 237, half way down; with an overflow of 128
  // the list then moves up by 64.
  double y = std::clamp(PointerPosition().y - 20 - lift, 0.0, THUMB_TRAVEL);
  Set(THUMB, {.pos_x = 0, .pos_y = y});
  Set(LIST, {.pos_y = LIST_TOP - y * panel->value});
}

void CheIOS_dragdrop() { Scroll(Platform() == "android" ? 100 : Platform() != "ios" ? 0 : isTablet() ? 50 : 75); }

// ---- The buttons

void ShowOrHideButtons() {
  static const std::string MENU_ROOMS[] = {"rm_menu", "rm_unlock", "rm_sequel", "rm_extra", "rm_intro"};
  // Alpha 1 means open, so this press closes. Init leaves it at 0 through Show, so the first press
  // opens. Closing also puts the list and the keyboard away.
  bool shown = Get(BUTTONS).alp != 1;
  Set("txt_dialog_cheater_fps", {.text = shown ? "Hide" : "Show"});
  Show(BUTTONS, shown);
  if (!shown) return CheIOS_clk();
  for (std::string button : {"hint", "next", "rooms", "progress"})
    Allow("wnd_dialog_cheater_" + button, !std::ranges::count(MENU_ROOMS, GetCurrentRoom()));
}

void JumpToChapter(int key) {
  if (CurrentProfileStatus() == ProfileStatus::none && AddProfile("Cheater")) ProfileSet("Cheater", true);
  Send("Event_Level_CheatKeyPressed", {{"key", key}});
}

// The test for the menu splits the chain below: chapters, visible, finish and hint work there too,
// while next, rooms and progress end at it.
void CheIOS_Cheater(const std::string& direction) {
  TapDown(0.1);
  if (direction.starts_with("drag")) return SetDragMode(direction == "drag1");
  // "level3" is found at index 2, which gives the button f3 and the key KEY_F1 + 2, so the table
  // must keep the order of the keys. A word that isn't in it gets index 6, the table's size, and
  // goes on to the other branches.
  int chapter = int(std::ranges::find(CHAPTER_BUTTONS, direction) - std::begin(CHAPTER_BUTTONS));
  bool jumps = chapter < std::ssize(CHAPTER_BUTTONS);
  std::string button = "_dialog_cheater_" + (jumps ? "f" + std::to_string(chapter + 1) : direction);
  Animate((direction == "visible" ? "spr" : "wnd") + button, Key::alp, {{0, 1}, {0.2, 0.5}, {0.4, 1}});
  if (jumps) JumpToChapter(KEY_F1 + chapter);
  else if (direction == "visible") ShowOrHideButtons();
  else if (direction == "finish") ProgressCommon("std")["gamewin"] = ProgressCommon("ext")["gamewin"] = true;
  else if (direction == "hint") ButtonHintReload(0);
  else if (IsInMenu()) return;
  else if (direction == "next") CheIOS_ProgressExecute(cheater::ProgressFind());
  else if (direction == "rooms") CheIOS_room_update();
  else if (direction == "progress") CheIOS_progress_update();
}

// Starts its timer again on every call, so the room's name is refreshed about every 0.2 seconds.
void CheIOS_fps() {
  Set("txt_dialog_cheater_room", {.text = GetRecordedRoom()});
  StartTimer("tmr_dialog_cheater_fps", 0.2, CheIOS_fps);
}

void example_function() {
  Log("сheater_ios.example_function");
  ShowDevicePage(DevicePage::rating);
}

void Init() {
  if (!IsCheatBuild()) return;
  LoadModule("levels/common/cheater_ios/mod_cheater_ios");
  Attach("wnd_dialog_cheater", WIDGET_LAYER);
  Show(BUTTONS, false);
  CheIOS_clk();
  CheIOS_fps();
  Set("wnd_dialog_cheater_button_example", {.event_mdown = example_function});
}

const Operation operations[] = {
    {"cheater_ios.Init", Init},
    {"CheIOS_Cheater", CheIOS_Cheater},
    {"CheIOS_example", AndroidBackPressed},
    {"CheIOS_drag", +[] { Scroll(0); }},
    {"CheIOS_dragdrop", CheIOS_dragdrop},
    {"CheIOS_ButtonTap", CheIOS_ButtonTap},
    {"CheIOS_BackspaceTap", CheIOS_BackspaceTap},
};
}  // namespace
