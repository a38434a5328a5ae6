// Shows the map, its markers and popup, and travels.
#include "interface/int_map/int_map.hpp"

#include <algorithm>
#include <vector>

#include "levels/common/chapters.hpp"
#include "levels/common/delay.hpp"
#include "levels/common/help/map.hpp"
#include "levels/common/touch/touch.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/game_mode.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/interface/playscreen.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/progress.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"
#include "shared/zones.hpp"

namespace {
// Shows the map over the room and takes the player to a place on it. Init collects the places from
// the scene file; from then on Visit, the marks and UpdateTime feed the state, and Show builds the
// sheet from it. A press on a marker opens a popup and its release travels; both go by
// CLICK_TIMER, whose reading tells a short press from a long one. Hide is what closes the map, and
// it stops the timers so that no popup comes up on a closed sheet.
constexpr std::string_view SHEET = "obj_int_map_impl", ROOT = "obj_int_map_impl_root", CATCHER = "int_map_input";
constexpr std::string_view CLICK_TIMER = "tmr_map_port_click", CLOUD_TIMER = "tmr_map_clouds";
const std::string MAP_PICTURES = "assets/interface/resources/map/";
constexpr int SCREENS = std::size(CHAPTERS), SCROLL_FRAMES = 54;
constexpr double SHOW_ANIM_TIME = 0.3, POPUP_TIME = 2, NEXT_POPUP = 1, TRAVEL_DELAY = 1.5, CLOUD_DELAY = 0.6;

std::string Screen(int screen, std::string_view part = "") {
  return "obj_map_screen_" + std::to_string(screen) + std::string(part);
}

// The mist over places that were found since the map was last open, held for a moment and then let go.
Act PartClouds(std::vector<std::string> clouds) {
  // Holds the input for the 0.6 seconds in which the mist stands still.
  Locked input;
  co_await Until([](Callback end) { StartTimer(CLOUD_TIMER, CLOUD_DELAY, std::move(end)); });
  input.Open();
  for (auto& cloud : clouds) Set(cloud, {.visible = true, .playing = true});
}
}  // namespace

std::string Map::Place::Area(std::string_view part) const { return Screen(screen, "_") + room + std::string(part); }
std::string Map::Place::Sign(std::string_view part) const {
  return "spr_map_screen_" + std::to_string(screen) + "_" + room + std::string(part);
}
std::string Map::Place::Picture(std::string_view part) const {
  return "spr_map_screen_" + std::to_string(screen) + "_in_" + room + std::string(part);
}
std::string Map::Place::Thumbnail() const {
  // Screens count from one, CHAPTERS from zero.
  return "assets/levels/" + CHAPTERS[screen - 1].level + "/rm_" + room + "/miniback";
}

void Map::Init() {
  FindPlaces();
  auto close = [this] { Hide(); };
  Set({"obj_map_btn_close", "obj_map_back_empty_clk"}, {.event_mdown = close});
  Hover("obj_map_btn_close", "spr_map_btn_close_focus");
  Hover("obj_map_back_empty_clk", "", CURSOR_DOWN);
  // The sheet floats; its close button stays where it is.
  Animate("int_map_impl", Key::pos_y, {{0, 0}, {1.6, 4, EASE_BOTH}, {3.2, 0, EASE_BOTH}},
          {.loop = true, .relative = true});
  Animate("obj_map_btn_close", Key::pos_y, {{0, 0}, {1.6, -4, EASE_BOTH}, {3.2, 0, EASE_BOTH}},
          {.loop = true, .relative = true});
}

// The scene file knows the places: each marker belongs to one.
void Map::FindPlaces() {
  for (int screen = 1; screen <= SCREENS; ++screen)
    for (auto& object : Children(Screen(screen))) {
      if (!Exists(object + "_marker")) continue;
      // From obj_map_screen_1_shore the first 17 characters go, and shore is left.
      std::string room = object.substr(Screen(screen, "_").size());
      // The handlers below keep a reference to this entry. That holds because std::map doesn't
      // move its elements and none is erased here. Room names must differ between screens, or the
      // later screen takes over the entry.
      const Place& place = places_[room] = {.room = room, .screen = screen};
      Hover(place.Area("_marker"), place.Picture("_light"));
      Set(place.Area("_marker"), {.event_mdown = [this, &place] { PressMarker(place); },
                                  .event_mup = [this, &place] { ReleaseMarker(place); }});
    }
}

void Map::WideScreenUpdate() { Set("obj_map_btn_close", {.pos_x = 1258 + SideWidth()}); }

Map::Place* Map::Find(std::string_view room) {
  auto found = places_.find(room);
  return found == places_.end() ? nullptr : &found->second;
}

void Map::Visit(std::string_view room) {
  Place* place = Find(room);
  // A room without a marker changes nothing, and the player stays at the last place that has one.
  if (!place) return;
  place->visit = true;
  pos_player_ = place->room;
  SwitchOn(place->Area());
  Set(place->Picture(), {.res = place->Thumbnail()});
  Set({place->Picture(), place->Sign("_unlock")}, {.visible = true});
  Set(place->Sign("_shadow"), {.visible = false});
}

void Map::UpdateTime(std::string_view part) {
  // All three go off first, so that one part at most is seen whatever was on before.
  for (std::string_view other : {"part1", "part2", "part3"})
    SwitchOff(Screen(ScreenToShow(), "_" + std::string(other)));
  current_part_ = part;
  SwitchOn(Screen(ScreenToShow(), "_" + current_part_));
}

// Fades the current part out and the next one in over 0.3 seconds with the input held, then lets
// UpdateTime settle which is on. A press for the part already shown does nothing.
Act Map::ArrowMDown(int part) {
  std::string next = "part" + std::to_string(part);
  if (next == current_part_) co_return;
  std::string going = Screen(current_screen_, "_" + current_part_), coming = Screen(current_screen_, "_" + next);
  Locked input;
  Set(coming, {.visible = true, .active = true});
  Animate(going, Key::alp, {{0, 1}, {SHOW_ANIM_TIME, 0, EASE_BOTH}});
  co_await Moved(coming, Key::alp, At{0, 0}, At{SHOW_ANIM_TIME, 1, EASE_BOTH});
  // The old part gets its full alpha back before UpdateTime switches it off, or it would come up
  // unseen the next time.
  StopAnimation(going, Key::alp);
  Set(going, {.alp = 1});
  UpdateTime(next);
}

// That of the player's room; before any was entered, the chapter's own.
int Map::ScreenToShow() {
  if (auto* place = Find(pos_player_)) return place->screen;
  auto chapter = std::ranges::find(CHAPTERS, GetChapter().level, &PlayedChapter::level);
  // The second chapter gives 1 + 1 = 2; a level that is not in the list gets the first screen.
  return chapter == std::end(CHAPTERS) ? 1 : chapter - CHAPTERS + 1;
}

void Map::Show() {
  if (open_) return;
  open_ = true;
  AddIntToList(Name());
  // Set before ShowScreen and LiftMist, as the mist is looked up by this screen.
  current_screen_ = ScreenToShow();
  ShowScreen(current_screen_);
  ShowPlayer(pos_player_, true);
  for (auto& [room, place] : places_) ShowMarker(place);
  ShowLegend();
  LiftMist();
  SetCurrentRoomActive(false);
  SwitchOn(ROOT);
  Set(SHEET, {.input = true});
  // Takes the input until the fade is over; Hide does the same on the way out.
  Set(CATCHER, {.input = true});
  Animate(Name(), Key::alp, {{0, 0}, {SHOW_ANIM_TIME, 1, EASE_BOTH}}, [] { Set(CATCHER, {.input = false}); });
}

void Map::Hide() {
  if (!open_) return;
  open_ = false;
  RemoveIntFromList(Name());
  StopTimer(CLICK_TIMER);
  StopTimer(CLOUD_TIMER);
  HidePopup();
  PlayAudio("sfx", "map_close");
  SetCurrentRoomActive(true);
  Set(SHEET, {.input = false});
  Set(CATCHER, {.input = true});
  // On a way from here, the next room has opened by then.
  Animate(Name(), Key::alp, {{0, 1}, {SHOW_ANIM_TIME, 0, EASE_BOTH}}, [this, left = pos_player_] {
    Set(CATCHER, {.input = false});
    SwitchOff(ROOT);
    // left was copied when the map began to close. Visit may have moved pos_player_ since, and it
    // is the old place that must lose its figure.
    ShowPlayer(left, false);
    HoldDelay(false);
  });
}

void Map::ShowScreen(int screen) {
  for (int other = 1; other <= SCREENS; ++other) SwitchOff(Screen(other));
  SwitchOn(Screen(screen));
  bool ext = ProgressType() == "ext";
  Set({"spr_int_map_hand_rgt_ext", "spr_int_map_hand_lft_ext"}, {.visible = ext});
  Set({"spr_int_map_hand_rgt", "spr_int_map_hand_lft"}, {.visible = !ext});

  ShowShortcut("collectibles2", "rm_collectibles2");
  ShowShortcut("collectibles", "rm_collectibles");
  ShowShortcut("achiev", "rm_achievements");
}

void Map::ShowShortcut(const std::string& button, const std::string& room) {
  auto press = [this, room] {
    EnterBonusRm(room);
    Lock(true);  // until the room opens
    Hide();
  };
  Hover("obj_map_btn_" + button, "spr_map_btn_" + button + "_focus");
  Set("obj_map_btn_" + button, {.event_mdown = press});
}

// The player's place flies a yellow pennant on the first map, and has a figure beside it on the others.
void Map::ShowPlayer(std::string_view room, bool here) {
  const Place* place = Find(room);
  Set("obj_map_marker_player_here", {.visible = here && place});
  if (!place) return;
  Attach("obj_map_marker_player_here", place->Area("_marker"));
  bool still = place->screen == 4;
  Set("spr_map_marker_player_here", {.visible = still});
  Set("anm_map_marker_player_here", {.visible = !still});
  if (place->screen != 1) return Set(place->Sign("_marker_silhoette_1"), {.alp = here});
  Set("anm_map_screen_1_" + place->room + "_scrolls",
      {.res = MAP_PICTURES + (here ? "anims/anm_scrolls_yellow" : "anims/anm_scrolls_blue"),
       .animfunc = "DoAnim",
       .frame = Random(1, SCROLL_FRAMES),
       .playing = true});
}

// A lock outranks a task, a task the plain mark; the coin stands beside either.
void Map::ShowMarker(const Place& place) {
  // A visited room with both a lock and a task has free false: its marker is seen but takes no
  // press, and of the signs below only the blocked one shows.
  bool marks = ModeAllows("tasks"), locked = place.lock || place.barred, free = place.visit && !locked;
  Set(place.Area("_marker"), {.visible = place.visit, .input = free});
  Set(place.Sign("_marker"), {.visible = free && marks && !place.activ});
  Set(place.Sign("_marker_light"), {.visible = free && marks && place.activ});
  Set(place.Sign("_marker_collect2"), {.visible = free && marks && place.collect2});
  Set(place.Sign("_marker_blocked"), {.visible = locked});
}

// Without marks for what can be done, only the first two rows mean anything.
void Map::ShowLegend() {
  bool marks = ModeAllows("tasks");
  for (std::string_view row : {"3", "4", "5"})
    Set({"txt_map_legend_" + std::string(row), "spr_map_legend_" + std::string(row)}, {.visible = marks});
  Set("spr_map_legend_rim", {.visible = !marks});
  // The crop keeps the strip from y -126 to -17, that is -126 + 109.
  Set("spr_map_legend_back",
      {.croprect_init = !marks, .croprect_x = -204, .croprect_y = -126, .croprect_w = 403, .croprect_h = 109});
}

// Mist lies over places that were not found; it parts the first time the map is open after they were.
void Map::LiftMist() {
  std::vector<std::string> found;
  for (auto& row : GetChapter().progress) {
    std::string cloud =
        "anm_map_screen_" + std::to_string(current_screen_) + "_" + GetObjectName(row.event) + "_clouds";
    // Rows count only if their mist is on the current screen, so the mist on another screen waits
    // until that one is shown.
    if (GetObjectPrefix(row.event) != "opn" || !Exists(cloud)) continue;
    bool done = IsEventDone(row.event), seen = done && EventRecord(row.event)["anm_map"].Bool();
    // Not found: the mist lies. Found and seen: it is gone. Found but not yet seen: it lies once
    // more at its first frame, until PartClouds plays it.
    Set(cloud, {.visible = !seen, .frame = 0, .playing = false});
    if (!done || seen) continue;
    // Noted at once and not when the mist has parted, so closing the map early does not bring it
    // back.
    EventRecord(row.event)["anm_map"] = true;
    found.push_back(cloud);
  }
  if (!found.empty()) PartClouds(found);
}

void Map::PressMarker(const Place& place) {
  if (popup_.empty()) return ShowPopup(place);
  HidePopup();
  // The old popup gets a second to fade before the next one comes.
  StartTimer(CLICK_TIMER, NEXT_POPUP, [this, &place] { ShowPopup(place); });
}

void Map::ShowPopup(const Place& place) {
  popup_ = place.room;
  Point at = PositionIn(place.Area("_marker"), "obj_map_general");
  Set("txt_map_popup_window_title", {.text = "pop_" + place.room});
  Set("spr_map_popup_window_ico", {.res = place.Thumbnail()});
  // Keeps the window from going too far left or up: a marker at 150, 180 gives 270, 110, one at
  // 400, 300 gives 400, 200.
  Set("obj_map_popup_window", {.pos_x = std::max(270.0, at.x), .pos_y = std::max(110.0, at.y - 100)});
  Animate("obj_map_popup_window", Key::alp, {{0, 0}, {0.1, 1}});
  StartTimer(CLICK_TIMER, POPUP_TIME, [this] { HidePopup(); });
}

void Map::HidePopup() {
  // popup_ is emptied at once, though the window takes 0.2 seconds to fade; a second call does
  // nothing.
  if (!std::exchange(popup_, "").empty()) Animate("obj_map_popup_window", Key::alp, {{0.2, 0}});
}

// After a short press the popup has time to go, and nothing else can be pressed.
void Map::ReleaseMarker(const Place& place) {
  // Zero means that the popup has run its two seconds while the marker was held, and the way
  // starts at once. Otherwise it starts 1.5 seconds later.
  if (TimerReading(CLICK_TIMER) == 0) return Travel(place.room);
  HidePopup();
  TapDown(TRAVEL_DELAY, [room = place.room] {
    if (auto* map = Added<Map>(); map && map->open_) map->Travel(room);  // a film may have put the map away
  });
}

void Map::Travel(const std::string& room) {
  // On the marker of the room the player is in there is no way to go; what was called up is hidden
  // either way.
  if (GetCurrentRoom() != "rm_" + room) GotoRoom("rm_" + room);
  HideWhatWasCalled();  // the question may lie beneath the map
}

namespace {
const WidgetClass<Map> map_widget("int_map");
const Operation arrow(
    "int_map.ArrowMDown", +[](int part) {
      if (auto* map = Added<Map>()) map->ArrowMDown(part);
    });

// Sets the flag and draws nothing: an open map shows the change when it is next opened. Without
// the map, or for a room it doesn't know, nothing happens.
void Mark(std::string_view room, bool Map::Place::*mark, bool on) {
  auto* map = Added<Map>();
  if (auto* place = map ? map->Find(room) : nullptr) place->*mark = on;
}
}  // namespace

void MapShow() {
  if (auto* map = Added<Map>()) map->Show();
}
void VisitMapRoom(std::string_view room) {
  if (auto* map = Added<Map>()) map->Visit(room);
}
void UpdateMapTime(std::string_view part) {
  if (auto* map = Added<Map>()) map->UpdateTime(part);
}
void LockMapRoom(std::string_view room, bool locked) { Mark(room, &Map::Place::lock, locked); }
void BarMapRoom(std::string_view room, bool barred) { Mark(room, &Map::Place::barred, barred); }
void ActiveTaskRoom(std::string_view room, bool on) { Mark(room, &Map::Place::activ, on); }
void ActiveCollectRoom(std::string_view room, bool on) { Mark(room, &Map::Place::collect2, on); }
