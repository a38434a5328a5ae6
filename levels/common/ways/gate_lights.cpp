// The glow of open ways between rooms pulses slowly.
#include "levels/common/ways/gate_lights.hpp"

#include <algorithm>
#include <vector>

#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/names.hpp"

namespace {
constexpr Point CORNER{-112, 0}, ABOVE_THE_BUTTONS{34, -84};  // for a way back; a narrow screen lacks the corner

struct Gate {
  std::string room, name, glow;
  bool open;
};
PerLevel<std::vector<Gate>> gates;

Gate* GateWithGlow(std::string_view glow) {
  auto gate = std::ranges::find(*gates, glow, &Gate::glow);
  return gate == gates->end() ? nullptr : &*gate;
}

// Every glow keeps its own time, so that several drift apart.
void Pulse(const std::string& glow) {
  double d = 1.5 + Random(0, 999) / 1000.0;
  Animate(glow, Key::alp, {{0, 0}, {d / 2, 1}, {d, 1}, {1.5 * d, 0}, {1.8 * d, 0}}, {.loop = true});
}

// Its arrow stands before the room's things, once it has been shown.
void PlaceWaysBack() {
  const Point place = FieldWidth() > 1024 ? CORNER : ABOVE_THE_BUTTONS;
  for (auto& gate : *gates) {
    const std::string arrow = gate.name + "_arrow";
    if (!Exists(arrow)) continue;
    const Point before{Get(gate.name).pos_x, Get(gate.name).pos_y};
    Set(gate.name, {.pos_x = place.x, .pos_y = place.y});
    if (Parent(arrow) == gate.name) continue;
    Set(arrow, {.pos_x = Get(arrow).pos_x + place.x - before.x, .pos_y = Get(arrow).pos_y + place.y - before.y});
  }
}
PerLevel<Subscription> screen_changes;

void NoHover(const std::string& object) { Set(object, {.event_menter = Handler(), .event_mleave = Handler()}); }
}  // namespace

// As the scene file leaves them, before any event has opened one. What leads out of a search or puzzle never pulses,
// nor does a way that says user_data="calm"; one with "apart" also answers a finger as it answers the pointer.
void FindGates(const std::string& room, const std::string& within) {
  for (auto& name : Children(within.empty() ? room : within)) {
    const Properties& gate = Get(name);
    if (GetObjectPrefix(name) != "grm") FindGates(room, name);
    else if (gate.user_data != "apart")
      gates->push_back(
          {room, name, name + "_focus", room.starts_with("rm_") && gate.input && gate.user_data != "calm"});
  }
}

void GrmLightOn(std::string_view room) {
  if (IsInMenu()) return;
  PlaceWaysBack();
  *screen_changes = Subscription("Command_Interface_UpdateTextures", [](const Value&) { PlaceWaysBack(); });
  for (auto& gate : *gates) {
    if (gate.room != room) continue;
    if (IsPhoneOrTablet()) NoHover(gate.name);
    if (!gate.open) continue;
    Set(gate.glow, {.visible = true, .active = true});
    Pulse(gate.glow);
    std::string arrow = gate.name + "_arrow";
    if (!Exists(arrow)) continue;
    const Properties& way = Get(gate.name);
    const Point place = PositionIn(arrow, {0, 0}, room);
    Set(arrow, {.pos_x = place.x,
                .pos_y = place.y,
                .visible = true,
                .event_mdown = way.event_mdown,
                .event_menter = way.event_menter,
                .event_mleave = way.event_mleave});
    Attach(arrow, room);  // before all that stands there
  }
}

void FadeArrowsBack(bool visible, double time) {
  for (auto& gate : *gates)
    if (std::string arrow = gate.name + "_arrow"; Exists(arrow)) FadeTo(arrow, visible ? 1 : 0, time);
}

void GrmPulseOn(std::string_view glow) {
  if (Gate* gate = GateWithGlow(glow); gate && gate->open) Pulse(gate->glow);
}

void GrmEventLightOn(std::string_view glow) {
  Gate* gate = GateWithGlow(glow);
  if (!gate) return;
  gate->open = true;
  Pulse(gate->glow);
}

void GrmEventLightOff(std::string_view glow) {
  Gate* gate = GateWithGlow(glow);
  if (!gate) return;
  gate->open = false;
  Animate(gate->glow, Key::alp, {{0.1, 0}});
}
