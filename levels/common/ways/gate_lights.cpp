// The glow of open ways between rooms pulses slowly. Table: gates.txt.
#include "levels/common/ways/gate_lights.hpp"

#include <algorithm>
#include <vector>

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/names.hpp"

namespace {
struct Gate {
  std::string room, name, glow;
  bool open;
};
PerLevel<std::vector<Gate>> gates;

std::vector<Gate>& Gates() {
  if (!gates->empty()) return *gates;
  for (auto& row : ReadTable("assets/levels/common/ways/gates")) {
    std::string room = row["room"].Text(), name = "grm_" + GetObjectName(room) + "_" + row["to"].Text();
    if (row["chapter"].Text() == GetChapter().level)
      gates->push_back({room, name, name + "_focus", row["open"].Bool()});
  }
  return *gates;
}

Gate* GateWithGlow(std::string_view glow) {
  auto gate = std::ranges::find(Gates(), glow, &Gate::glow);
  return gate == Gates().end() ? nullptr : &*gate;
}

// Every glow keeps its own time, so that several drift apart.
void Pulse(const std::string& glow) {
  double d = 1.5 + Random(0, 999) / 1000.0;
  Animate(glow, Key::alp, {{0, 0}, {d / 2, 1}, {d, 1}, {1.5 * d, 0}, {1.8 * d, 0}}, {.loop = true});
}

void NoHover(const std::string& object) { Set(object, {.event_menter = Handler(), .event_mleave = Handler()}); }
}  // namespace

void GrmLightOn(std::string_view room) {
  if (IsInMenu()) return;
  for (auto& gate : Gates()) {
    if (gate.room != room) continue;
    if (IsPhoneOrTablet()) NoHover(gate.name);
    if (!gate.open) continue;
    Set(gate.glow, {.visible = true, .active = true});
    Pulse(gate.glow);
  }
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
