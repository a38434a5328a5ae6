// Close-ups grow out of the pointer over a dimmed room and shrink back. One stack, with a phase for each zone, says
// what is open, so that a zone on its way out can't be closed twice.
#include "shared/zones.hpp"

#include <algorithm>
#include <memory>

#include "platform/platform.hpp"
#include "platform/run/queries.hpp"
#include "shared/cheater/hooks.hpp"
#include "shared/events.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/lock.hpp"
#include "shared/rooms.hpp"
#include "shared/rules.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr std::string_view LAYER = "subroom", CATCHER = "subroom_input", DIMMER = "spr_subroom_black_screen",
                           LOCK = "subroom";
constexpr double ZOOM_TIME = 0.5, REACH_TIME = 0.5, TOP_SCALE_TIME = 0.1, TOP_SCALE = 1.1, DIMMED = 0.8;
constexpr Point CENTRE{512, 364}, BUTTON{170, -185};

struct OpenZone {
  std::string name;
  Point start, end;
  enum { requested, open, closing } phase = requested;
};
struct Zones {
  std::vector<OpenZone> stack;
  std::map<std::string, ZoneHooks, std::less<>> hooks;
  std::map<std::string, ZoneLook, std::less<>> looks;
  std::map<std::string, bool, std::less<>> finished;  // until they are entered again; and whether all close with them
  int moving = 0;
  std::string room;  // beneath them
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

// Holds the input while a zone is on its way. The way's end callback keeps it, so a way that is cut short frees it too.
class Moving {
 public:
  Moving() { ++zones->moving; }
  ~Moving() { --zones->moving; }

 private:
  Locked input_{LOCK};
};

void EndOpening(const std::string& zone) {
  Set(zone, {.input = true});
  Call(zone, &ZoneHooks::Open);
}

void ZoomIn(const OpenZone& zone) {
  Animate(zone.name, Key::alp, {{0, 0}, {ZOOM_TIME, 1, EASE_SLOW_START}});
  Animate(zone.name, Key::pos_xy, {{0, zone.start}, {ZOOM_TIME, zone.end, EASE_SLOW_START}});
  Animate(zone.name, Key::scale_xy,
          {{0, 0}, {ZOOM_TIME - TOP_SCALE_TIME, TOP_SCALE, EASE_BOTH}, {ZOOM_TIME, 1, EASE_BOTH}},
          [name = zone.name, moving = std::make_shared<Moving>()] { EndOpening(name); });
  Animate(DIMMER, Key::alp, {{ZOOM_TIME, DIMMED}});
  PlayAudio("sfx", "zoom_in_zz");
}

// The zone's input rectangle is its picture, so that a press beside its things doesn't fall through to the closer.
void FillWithInput(const std::string& zone) { SetArea(zone, AreaAround(DrawSize(zone))); }

OpenZone* Find(std::string_view zone) {
  auto found = std::find_if(zones->stack.begin(), zones->stack.end(), [&](auto& open) { return open.name == zone; });
  return found == zones->stack.end() ? nullptr : &*found;
}

void Forget(const std::string& zone) {
  std::erase_if(zones->stack, [&](auto& open) { return open.name == zone; });
}

void Open(const OpenZone& opened, std::string_view frame, std::optional<Point> button) {
  const std::string& zone = opened.name;
  auto depth = static_cast<double>(zones->stack.size());
  zones->room = GetCurrentRoom();
  Set(zones->room, {.active = false, .input = false});
  SwitchOn(LAYER);
  Attach(DIMMER, LAYER);
  Set(CATCHER, {.pos_z = depth});
  Set(zone, {.pos_z = depth, .input = false, .bake = true});  // what a lid hides doesn't show through it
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
}

void EndClosing(const std::string& zone) {
  HideFrameSubroom(zone);
  Delete(CloseButton(zone));
  Call(zone, &ZoneHooks::Close);
  Detach(zone);
  Forget(zone);
  Set(CATCHER, {.pos_z = static_cast<double>(zones->stack.size()) - 1});
  if (!zones->stack.empty()) return;
  SwitchOff(LAYER);
  Set(zones->room, {.active = true, .input = true});  // the credits may be on screen by now
  Detach(DIMMER);
}

OpenZone* Top() {
  auto& stack = zones->stack;
  auto top = std::find_if(stack.rbegin(), stack.rend(), [](auto& zone) { return zone.phase != OpenZone::closing; });
  return top == stack.rend() ? nullptr : &*top;
}

void StartClosing(OpenZone& top, bool with_dimmer) {
  const OpenZone zone = top;  // the stack moves when a hook opens another one
  if (zone.phase == OpenZone::requested) return Forget(zone.name);
  top.phase = OpenZone::closing;
  Set(zone.name, {.input = false});
  Call(zone.name, &ZoneHooks::PreClose);
  PlayAudio("sfx", "zoom_out_zz");
  Animate(zone.name, Key::alp, {{ZOOM_TIME, 0}});
  Animate(zone.name, Key::pos_xy, {{ZOOM_TIME, zone.start}});
  Animate(zone.name, Key::scale_xy, {{TOP_SCALE_TIME, TOP_SCALE, EASE_BOTH}, {ZOOM_TIME, 0, EASE_BOTH}},
          [name = zone.name, moving = std::make_shared<Moving>()] { EndClosing(name); });
  if (with_dimmer) Animate(DIMMER, Key::alp, {{ZOOM_TIME, 0}});
}

// The room takes no press yet where the close button was: it is meant for that.
void CatchLatePress(const std::string& zone) {
  std::string catcher = "obj_late_press_" + zone;
  Point button = PositionOnField(CloseButton(zone));
  Create(Kind::obj, catcher, "zv_level_internal");
  Set(catcher, {.pos_x = button.x, .pos_y = button.y, .pos_z = Get(LAYER).pos_z + 1});
  SetArea(catcher, AreaAround({60, 60}));
  Animate(catcher, Key::alp, {{ZOOM_TIME + REACH_TIME, 0}}, [catcher] { Delete(catcher); });
}

Act CloseByItself(std::string zone) {
  co_await Wait(REACH_TIME);
  auto finished = zones->finished.find(zone);
  if (!Top() || Top()->name != zone || finished == zones->finished.end()) co_return;  // the player was quicker
  CatchLatePress(zone);
  do CloseSubRoom();
  while (finished->second && Top());
}

}  // namespace

void DefineZone(std::string_view zone, ZoneHooks hooks, ZoneLook look) {
  zones->hooks[std::string(zone)] = std::move(hooks);
  zones->looks[std::string(zone)] = look;
}

void EnterZone(std::string_view zone, std::optional<Point> start) {
  const ZoneLook& look = zones->looks[std::string(zone)];
  GotoSubRoom(zone, look.frame, {start ? start : look.places.start, look.places.end}, look.button);
}

void GotoSubRoom(std::string_view zone, std::string_view frame, ZonePlaces places, std::optional<Point> button) {
  const OpenZone opened{std::string(zone), places.start.value_or(PointerPosition()), places.end.value_or(CENTRE)};
  if (OpenZone* before = Find(zone)) {
    if (before->phase != OpenZone::closing) return;
    EndClosing(opened.name);  // asked for again while it shrinks
  }
  zones->finished.erase(opened.name);
  zones->stack.push_back(opened);
  CallRoomEventHandlers(opened.name);  // before anything of it is shown
  rules::GotoSubRoom();
  CheaterUpdateSubroom(opened.name);
  OpenZone* requested = Find(opened.name);
  if (!requested) return;  // a handler found nothing left to do there
  requested->phase = OpenZone::open;
  Open(opened, frame.empty() ? OVER_FRAME : frame, button);
}

void CloseSubRoom() {
  rules::CloseSubRoom();
  OpenZone* top = Top();
  if (!top) return;
  StartClosing(*top, GetListSubRoom().size() == 1);
  if (OpenZone* outer = Top(); outer && zones->finished.contains(outer->name)) CloseByItself(outer->name);
}

void CloseSubRoomAll() {
  for (bool is_top = true; OpenZone* top = Top(); is_top = false) StartClosing(*top, is_top);
}

void StepBackFrom(std::string_view zone) {
  zones->finished.emplace(zone, false);
  CloseByItself(std::string(zone));
}
void StepBack() { StepBackFrom(GetCurrentSubRoom()); }
void StepBackToRoom() {
  StepBack();
  zones->finished[GetCurrentSubRoom()] = true;
}

bool IsInSubRoom() { return Top(); }
std::string GetCurrentSubRoom() { return Top() ? Top()->name : ""; }

std::vector<std::string> GetListSubRoom() {
  std::vector<std::string> names;
  for (auto& zone : zones->stack)
    if (zone.phase != OpenZone::closing) names.push_back(zone.name);
  return names;
}

bool ZoneIsMoving() { return zones->moving > 0; }

void PutZonesAside(bool aside) {
  if (aside || IsInSubRoom()) Set(LAYER, {.visible = !aside, .input = !aside});
}
bool ZonesArePutAside() { return IsInSubRoom() && !Get(LAYER).visible; }

void InitZones() {
  Attach(LAYER, "zv_level_internal");
  Set(CATCHER, {.event_mdown = CloseSubRoom});
  Hover(CATCHER, "", CURSOR_DOWN);
}
