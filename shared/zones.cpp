// Close-ups grow out of the pointer over a dimmed room and shrink back. One stack, with a phase for each zone, says what
// is open, so that a zone on its way out can't be closed twice.
#include "shared/zones.hpp"

#include <algorithm>

#include "levels/common/audio.hpp"
#include "levels/common/lock.hpp"
#include "levels/common/touch.hpp"
#include "platform/platform.hpp"
#include "platform/run/headless.hpp"
#include "shared/cursors.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/rooms.hpp"
#include "shared/rules.hpp"

namespace {
constexpr std::string_view LAYER = "subroom", CATCHER = "subroom_input", DIMMER = "spr_subroom_black_screen", LOCK = "subroom";
constexpr double ZOOM_TIME = 0.5, TOP_SCALE_TIME = 0.1, TOP_SCALE = 1.1, DIMMED = 0.8;
constexpr Point CENTRE{512, 364}, BUTTON{170, -185};

struct OpenZone {
  std::string name;
  Point start, end;
  bool closing = false;
};
struct Zones {
  std::vector<OpenZone> stack;
  std::map<std::string, ZoneHooks, std::less<>> hooks;
  int moving = 0;
};
PerLevel<Zones> zones;

const Query zones_query("zones", [](std::string_view) {
  std::string names;
  for (auto& zone : GetListSubRoom()) names += (names.empty() ? "" : " ") + zone;
  return names;
});

void Call(const std::string& zone, std::function<void()> ZoneHooks::*hook) {
  auto found = zones->hooks.find(zone);
  if (found == zones->hooks.end()) return;
  if (auto call = found->second.*hook) call();
}

std::string CloseButton(std::string_view zone) { return "pnt_int_frame_subroom_rgt_top_" + std::string(zone); }

void StartMoving() {
  ++zones->moving;
  CustomLock(true, LOCK);
}

void EndMoving() {
  if (--zones->moving == 0) CustomLock(false, LOCK);
}

void EndOpening(const std::string& zone) {
  Set(zone, {.input = true, .bake = false});
  Call(zone, &ZoneHooks::Open);
  EndMoving();
}

void ZoomIn(const OpenZone& zone) {
  StartMoving();
  Animate(zone.name, Key::alp, {{0, 0}, {ZOOM_TIME, 1, EASE_SLOW_START}});
  Animate(zone.name, Key::pos_xy, {{0, zone.start}, {ZOOM_TIME, zone.end, EASE_SLOW_START}});
  Animate(zone.name, Key::scale_xy, {{0, 0}, {ZOOM_TIME - TOP_SCALE_TIME, TOP_SCALE, EASE_BOTH}, {ZOOM_TIME, 1, EASE_BOTH}});
  Animate(DIMMER, Key::alp, {{ZOOM_TIME, DIMMED}}, [name = zone.name] { EndOpening(name); });
  PlayAudio("sfx", "zoom_in_zz");
}

// The zone's input rectangle is its picture, so that a press beside its things doesn't fall through to the closer.
void FillWithInput(const std::string& zone) {
  Size size = DrawSize(zone);
  Set(zone, {.inputrect_init = true, .inputrect_x = -size.w / 2, .inputrect_y = -size.h / 2, .inputrect_w = size.w, .inputrect_h = size.h});
}

void Open(const OpenZone& opened, std::string_view frame, std::optional<Point> button) {
  zones->stack.push_back(opened);
  const std::string& zone = opened.name;
  auto depth = static_cast<double>(zones->stack.size());
  SetCurrentRoomActive(false);
  SetCurrentRoomInput(false);
  Set(LAYER, {.visible = true, .active = true, .input = true});
  Attach(DIMMER, LAYER);
  Set(CATCHER, {.pos_z = depth});
  Set(zone, {.pos_z = depth, .input = false});
  Attach(zone, LAYER);
  ZoomIn(opened);
  FillWithInput(zone);
  ShowFrameSubroom(zone, std::string(frame));
  Call(zone, &ZoneHooks::PreOpen);
  Size size = DrawSize(zone);
  if (frame == NOT_FRAME && !button) button = BUTTON;
  ConstructFrameSubroom(size.w, size.h, button);
  if (frame != OVER_FRAME) {
    Attach(CloseButton(zone), zone);
    Set(CloseButton(zone), {.pos_z = 15});
  }
  Set(zone, {.bake = true, .clear_bake = true});
}

void EndClosing(const std::string& zone) {
  HideFrameSubroom();
  Set(zone, {.bake = false});
  Delete(CloseButton(zone));
  Call(zone, &ZoneHooks::Close);
  Detach(zone);
  auto& stack = zones->stack;
  std::erase_if(stack, [&](auto& open) { return open.name == zone; });
  Set(CATCHER, {.pos_z = static_cast<double>(stack.size()) - 1});
  if (stack.empty()) {
    Set(LAYER, {.visible = false, .active = false, .input = false});
    SetCurrentRoomActive(true);
    SetCurrentRoomInput(true);
    Detach(DIMMER);
  }
  EndMoving();
}

void StartClosing(OpenZone& zone, bool another_stays) {
  zone.closing = true;
  Set(zone.name, {.input = false});
  Call(zone.name, &ZoneHooks::PreClose);
  Set(zone.name, {.bake = true, .clear_bake = true});
  PlayAudio("sfx", "zoom_out_zz");
  StartMoving();
  Animate(zone.name, Key::alp, {{0, 1}, {ZOOM_TIME, 0}});
  Animate(zone.name, Key::pos_xy, {{0, zone.end}, {ZOOM_TIME, zone.start}});
  Animate(zone.name, Key::scale_xy, {{0, 1}, {TOP_SCALE_TIME, TOP_SCALE, EASE_BOTH}, {ZOOM_TIME, 0, EASE_BOTH}},
          [name = zone.name] { EndClosing(name); });
  if (!another_stays) Animate(DIMMER, Key::alp, {{0, DIMMED}, {ZOOM_TIME, 0}});
}

OpenZone* Top() {
  auto& stack = zones->stack;
  auto top = std::find_if(stack.rbegin(), stack.rend(), [](auto& zone) { return !zone.closing; });
  return top == stack.rend() ? nullptr : &*top;
}
}  // namespace

void DefineZone(std::string_view zone, ZoneHooks hooks) { zones->hooks[std::string(zone)] = std::move(hooks); }

void GotoSubRoom(std::string_view zone, std::string_view frame, ZonePlaces places, std::optional<Point> button) {
  OpenZone opened{std::string(zone), places.start.value_or(PointerPosition()), places.end.value_or(CENTRE)};
  // Its waiting handlers run before anything of it is shown.
  CallRoomEventHandlers(opened.name);
  touch::ZoneRequested();
  rules::GotoSubRoom(opened.name);
  Open(opened, frame.empty() ? OVER_FRAME : frame, button);
}

void CloseSubRoom() {
  touch::ZoneClosed();
  OpenZone* top = Top();
  if (top) StartClosing(*top, top != &zones->stack.front());
}

void CloseSubRoomAll() {
  bool is_top = true;
  while (OpenZone* top = Top()) StartClosing(*top, !std::exchange(is_top, false));
}

bool IsInSubRoom() { return Top(); }
std::string GetCurrentSubRoom() { return Top() ? Top()->name : ""; }

std::vector<std::string> GetListSubRoom() {
  std::vector<std::string> names;
  for (auto& zone : zones->stack)
    if (!zone.closing) names.push_back(zone.name);
  return names;
}

bool ZoneIsMoving() { return zones->moving > 0; }

void InitZones() {
  Attach(LAYER, "zv_level_internal");
  Set(CATCHER, {.event_mdown = CloseSubRoom, .event_menter = [] { ShowCursor(CURSOR_DOWN); }, .event_mleave = [] { ShowCursor(CURSOR_DEFAULT); }});
}
