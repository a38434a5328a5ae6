// Held-off taps, labels that time out, zoom, and films that are enlarged for the screen.
#include "levels/common/touch.hpp"

#include <cmath>

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"

namespace {
constexpr std::string_view BLOCKER = "obj_port_tap_down", POPUP_TIMER = "tmr_port_show_popup";
constexpr double POPUP_TIME = 2, ZONE_TAP_TIME = 0.5;

struct Touch {
  bool popup_is_timed = false;
  int delays = 0;
};
PerLevel<Touch> state;

void TakePopupDown() {
  if (std::exchange(state->popup_is_timed, false)) PopupHide();
}
}  // namespace

void touch::RoomRequested(const std::string& room) {
  GrmLightOn(room);
  VideoResizeInRoom(room);
  Send("Command_Level_ResetZoomHO");
  Scale(true, room);
  TakePopupDown();
}

void touch::ZoneRequested() {
  Send("Command_Level_ResetZoomHO");
  TapDown(ZONE_TAP_TIME);
  Scale(false);
  TakePopupDown();
}

void touch::ZoneClosed() {
  TapDown(ZONE_TAP_TIME);
  Scale(true);
  TakePopupDown();
}

// Our builds have no device that would take the report; the desktop's bridge accepts it without effect.
void touch::ReportEvent(std::string_view) {}

void TapDownLocker(bool on) { Set(BLOCKER, {.input = on}); }

void TapDown(double seconds, std::function<void()> then) {
  Attach(BLOCKER, "zv_level");
  TapDownLocker(true);
  std::string timer = "port_tap_down_" + std::to_string(++state->delays);
  Create(Kind::timer, timer, "zv_level");
  StartTimer(timer, seconds, [timer, then] {
    TapDownLocker(false);
    Delete(timer);
    if (then) then();
  });
}

void ShowPopUp() {
  state->popup_is_timed = true;
  Attach(POPUP_TIMER, "zv_level");
  StartTimer(POPUP_TIMER, POPUP_TIME, [] {
    state->popup_is_timed = false;
    PopupHide();
  });
}

void Scale(bool allowed, std::string_view given) {
  std::string room = given.empty() ? GetRecordedRoom() : std::string(given);
  Send("Command_Level_SetZoom", {{"zoom", allowed && GetObjectPrefix(room) == "ho"}});
}

void VideoResizeInRoom(std::string_view room) {
  std::string key = room.ends_with("_inv") ? std::string(room) : GetObjectName(room);
  static const auto FILMS = ReadTable("assets/levels/common/films");
  for (auto& film : FILMS) {
    std::string video = film["video"].Text();
    if (film["room"].Text() != key || !Exists(video)) continue;
    const Properties& p = Get(video);
    if (std::abs(p.scale_x - film["scale"].Number()) > 0.05) continue;  // it was enlarged before
    Set(video, {.scale_x = p.scale_x * 2, .scale_y = p.scale_y * 2, .drawoff_x = p.drawoff_x / 2, .drawoff_y = p.drawoff_y / 2});
  }
}
