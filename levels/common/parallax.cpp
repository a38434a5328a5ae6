// The lean follows the pointer softly, and the layers follow the lean.
#include "levels/common/parallax.hpp"

#include <algorithm>
#include <cmath>

#include "platform/platform.hpp"

Point AnimForCur(const std::vector<ParallaxLayer>& layers, Point lean, double factor_x) {
  constexpr double SLOWNESS = 16;
  double width = FieldWidth(), narrow = (1366 - width) / 342;
  lean.x += ((PointerPosition().x - 512) / width - lean.x) / SLOWNESS;
  lean.y += ((PointerPosition().y - 384) / 768 - lean.y) / SLOWNESS;
  for (auto& layer : layers)
    Set(layer.object, {.pos_x = layer.start.x + narrow * layer.shift + lean.x * layer.depth * factor_x,
                       .pos_y = layer.start.y + lean.y * layer.depth});
  return lean;
}

Point Look(Point rest, Point upper_left, Point lower_right) {
  constexpr double FAR_TO_LOOK = 20;  // for one unit of the eye, which moves by whole ones
  auto turn = [](double away, double least, double most) {
    return std::clamp(std::floor(away / FAR_TO_LOOK), least, most);
  };
  Point pointer = PointerPosition();
  return {turn(pointer.x - rest.x, upper_left.x, lower_right.x), turn(pointer.y - rest.y, upper_left.y, lower_right.y)};
}
