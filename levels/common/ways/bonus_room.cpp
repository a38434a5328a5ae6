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
struct Hidden {
  WidgetId widget;
  bool input;  // a label lets presses through
};
PerLevel<std::vector<Hidden>> hidden;
PerLevel<std::string> visited;
}  // namespace

void EnterBonusRm(std::string_view room) {
  if (!visited->empty()) return;  // what is hidden now would never come back
  *visited = room;
  for (auto widget : WidgetsThat(YIELDS_TO_ROOMS)) {
    auto root = WidgetGetParams(widget);
    if (!root || !root->visible) continue;
    hidden->push_back({widget, root->input});
    WidgetSetVisible(widget, false, true, FADE_TIME);
    WidgetSetInput(widget, false);
  }
  if (Exists(BAR)) Set(BAR, {.visible = false, .input = false});
  GotoRoom(room, true);
}

void ExitBonusRm() {
  visited->clear();
  HoldDelay(false);
  if (!IsInMenu()) PlayMusEnv();  // a search or puzzle then puts its own track in its place
  for (auto& [widget, input] : std::exchange(*hidden, {})) {
    WidgetSetVisible(widget, true, true, FADE_TIME);
    WidgetSetInput(widget, input);
  }
  if (Exists(BAR)) Set(BAR, {.visible = true, .input = true});
}

std::string GetBonusRm() { return *visited; }
