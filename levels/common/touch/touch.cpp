// Held-off taps, and films that are enlarged for the screen.
#include "levels/common/touch/touch.hpp"

#include <cmath>

#include "platform/data/table.hpp"
#include "platform/platform.hpp"
#include "shared/names.hpp"

namespace {
constexpr std::string_view BLOCKER = "obj_port_tap_down";

PerLevel<int> delays;
}  // namespace

void TapDown(double seconds, std::function<void()> then) {
  Attach(BLOCKER, "zv_level");
  Set(BLOCKER, {.input = true});
  std::string timer = "port_tap_down_" + std::to_string(++*delays);
  Create(Kind::timer, timer, "zv_level");
  StartTimer(timer, seconds, [timer, then] {
    Set(BLOCKER, {.input = false});
    Delete(timer);
    if (then) then();
  });
}

void VideoResizeInRoom(std::string_view room) {
  std::string key = room.ends_with("_inv") ? std::string(room) : GetObjectName(StoryName(room));
  static const auto FILMS = ReadTable("assets/levels/common/touch/films");
  for (auto& film : FILMS) {
    std::string video = film["video"].Text();
    if (film["room"].Text() != key || !Exists(video)) continue;
    const Properties& p = Get(video);
    if (std::abs(p.scale_x - film["scale"].Number()) > 0.05) continue;  // it was enlarged before
    Set(video, {.scale_x = p.scale_x * 2,
                .scale_y = p.scale_y * 2,
                .drawoff_x = p.drawoff_x / 2,
                .drawoff_y = p.drawoff_y / 2});
  }
}
