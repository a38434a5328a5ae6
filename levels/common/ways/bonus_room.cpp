// A room of the menu over a chapter: the play screen steps aside and comes back, and the chapter still resumes where it
// was.
#include "levels/common/ways/bonus_room.hpp"

#include "levels/common/delay.hpp"
#include "platform/platform.hpp"
#include "shared/chapter.hpp"
#include "shared/interface/widget.hpp"
#include "shared/rooms.hpp"
#include "shared/sound/audio.hpp"

namespace {
constexpr double FADE_TIME = 0.3;
constexpr std::string_view BAR = "obj_int_inventory_impl";
PerLevel<std::string> visited;

void ShowPlayScreen(bool on) {
  for (auto widget : WidgetsThat(YIELDS_TO_ROOMS)) WidgetSetVisible(widget, on, BONUS_ROOM, FADE_TIME);
  if (Exists(BAR)) Set(BAR, {.visible = on, .input = on});
}
}  // namespace

void EnterBonusRm(std::string_view room) {
  if (!visited->empty()) return;
  *visited = room;
  ShowPlayScreen(false);
  GotoRoom(room, true);
}

void ExitBonusRm() {
  visited->clear();
  HoldDelay(false);
  if (!IsInMenu()) PlayMusEnv();  // a search or puzzle then puts its own track in its place
  ShowPlayScreen(true);
}

std::string GetBonusRm() { return *visited; }
