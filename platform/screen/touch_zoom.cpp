// The touch zoom of the room, between 1 and 2 times.
#include "platform/screen/touch_zoom.hpp"

#include <algorithm>

#include "platform/data/message.hpp"
#include "platform/run/engine.hpp"

namespace {
constexpr std::string_view LEVEL = "zv_level_internal";
constexpr double LARGEST = 2, FIELD_WIDTH = 1024, FIELD_HEIGHT = 768;
bool allowed = false;

// The picture always fills the screen.
void Place(double x, double y, double scale) {
  double side = (FieldWidth() - FIELD_WIDTH) / 2;
  x = std::clamp(x, (FIELD_WIDTH + side) * (1 - scale), side * (scale - 1));
  y = std::clamp(y, FIELD_HEIGHT * (1 - scale), 0.0);
  Set(LEVEL, {.pos_x = x, .pos_y = y, .scale_x = scale, .scale_y = scale});
}

Value Reset(const Value&) {
  Place(0, 0, 1);
  return {};
}
}  // namespace

void FollowZoomMessages() {
  Answer("Command_Level_SetZoom", [](const Value& parameters) {
    allowed = parameters["zoom"].Bool();
    return allowed ? Value() : Reset({});
  });
  Answer("Command_Level_ResetZoomHO", Reset);
}

void ZoomAt(Point screen, double factor) {
  if (!allowed) return;
  const Properties& now = Get(LEVEL);
  double scale = std::clamp(now.scale_x * factor, 1.0, LARGEST), grown = scale / now.scale_x;
  Place(screen.x - (screen.x - now.pos_x) * grown, screen.y - (screen.y - now.pos_y) * grown, scale);
}

void MoveZoomed(double dx, double dy) {
  const Properties& now = Get(LEVEL);
  if (allowed && now.scale_x > 1) Place(now.pos_x + dx, now.pos_y + dy, now.scale_x);
}
