// Takes the play screen away for an overlay that fills the screen, and brings it back.
#include "levels/common/play_screen.hpp"

#include "platform/platform.hpp"
#include "shared/interface/widget.hpp"
#include "shared/lock.hpp"
#include "shared/names.hpp"
#include "shared/rooms.hpp"
#include "shared/zones.hpp"

namespace {
// Hides and shows what lies under a full-screen overlay. Both directions ask ZoneIsWhatIsSeen:
// with an ordinary zone open the zone layer fades, otherwise only the room is switched. The two
// calls belong together, as the second restores the input and activity that the first took away.
constexpr std::string_view ZONES = "subroom";
constexpr double FADE_TIME = 0.3;

// A puzzle's own zones stay with it.
bool ZoneIsWhatIsSeen() { return IsInSubRoom() && GetObjectPrefix(GetCurrentRoom()) != "mg"; }

const Operation hide("HideCurrentInterface", HideCurrentInterface);
const Operation show("ShowCurrentInterface", ShowCurrentInterface);
}  // namespace

void play_screen::InterfaceSetVisible(bool visible) {
  // Going takes FADE_TIME, coming back takes 0.
  for (auto widget : WidgetsThat(YIELDS_TO_SCREENS))
    WidgetSetVisible(widget, visible, "screen", visible ? 0 : FADE_TIME);
}

void HideCurrentInterface() {
  play_screen::InterfaceSetVisible(false);
  if (!ZoneIsWhatIsSeen()) return SetCurrentRoomInput(false);
  // Copied, since the fade's end needs the name of the zone that was open at its start.
  std::string zone = GetCurrentSubRoom();
  Set({ZONES, zone}, {.input = false});
  // The zone stays active until the fade is over, or it would vanish at once.
  Animate(ZONES, Key::alp, {{0, 1}, {FADE_TIME, 0}}, [zone] { Set(zone, {.active = false}); });
}

void ShowCurrentInterface() {
  Lock(true);
  play_screen::InterfaceSetVisible(true);
  if (!ZoneIsWhatIsSeen()) return Set(GetCurrentRoom(), {.active = true, .input = true});
  // Made active before the fade, because hiding left the zone inactive.
  Set({ZONES, GetCurrentSubRoom()}, {.active = true, .input = true});
  Animate(ZONES, Key::alp, {{0, 0}, {FADE_TIME, 1}});
}
