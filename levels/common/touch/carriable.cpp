// Tells a short press from a pull.
#include "levels/common/touch/carriable.hpp"

#include <optional>
#include <utility>

#include "platform/platform.hpp"

namespace {
constexpr double SHORT_PRESS = 8;
PerLevel<std::optional<Point>> taken_at;  // until the button is up
}  // namespace

void Carriable(const std::string& thing, Callback taken, Callback put_down) {
  auto take = [taken = std::move(taken)] {
    if (!DragIsReal()) return;  // it was in hand before
    *taken_at = PointerPosition();
    taken();
  };
  auto release = [thing, put_down = std::move(put_down)] {
    auto from = std::exchange(*taken_at, {});
    if (from && Distance(*from, PointerPosition()) < SHORT_PRESS) StartDrag(thing);
    else put_down();
  };
  Set(thing, {.drag = true, .event_startdrag = take, .event_dragdrop = release});
}
