// Presses on gates, and how they light up.
#include "levels/common/ways/gates.hpp"

#include "levels/common/help/hints.hpp"
#include "levels/common/ways/bonus_room.hpp"
#include "levels/common/ways/gate_lights.hpp"
#include "platform/platform.hpp"
#include "shared/cursors.hpp"
#include "shared/interface/overlays.hpp"
#include "shared/interface/pieces.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
void Go(std::string_view kind, std::string_view name) {
  if (!GetBonusRm().empty()) return;  // on his way to his rewards he passes no other gate
  DeleteHintFx();
  GotoRoom(std::string(kind) + std::string(name));
}

// A gate without a picture of its own carries its glow.
std::string GlowOf(std::string_view gate) {
  std::string glow = std::string(gate) + "_focus";
  return Exists(glow) ? glow : std::string(gate);
}

const Operation operations[] = {
    {"GotoRm", GotoRm},
    {"GotoHo", GotoHo},
    {"GotoMg", GotoMg},
    {"GotoZz", GotoZz},
    {"GateMouseEnter", GateMouseEnter},
    {"GateMouseLeave", GateMouseLeave},
};
}  // namespace

void GotoRm(std::string_view name) { Go("rm_", name); }
void GotoHo(std::string_view name) { Go("ho_", name); }
void GotoMg(std::string_view name) { Go("mg_", name); }

void GotoZz(std::string_view name) {
  DeleteHintFx();
  EnterZone("zz_" + std::string(name));
}

void GateMouseEnter(int cursor, std::string_view title, std::string_view gate) {
  ShowCursor(cursor ? cursor : CURSOR_DEFAULT);
  FadeTo(GlowOf(gate), 1);
  std::string to_zone = "gzz_" + GetObjectName(GetCurrentRoom()) + "_";  // which opens at the press, without any black
  if (gate.starts_with(to_zone)) ExpectOnScreen("zz_" + std::string(gate.substr(to_zone.size())));
  if (!title.empty()) PopupShow("pop_" + std::string(title));
}

void GateMouseLeave(std::string_view gate) {
  ShowCursor(CURSOR_DEFAULT);
  std::string glow = GlowOf(gate);
  FadeTo(glow, 0, MOUSE_OVER_ANIM_TIME, EASE_EVEN, [glow] { GrmPulseOn(glow); });
  PopupHide();
}
