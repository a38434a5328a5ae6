// The lean follows the pointer softly, and the layers follow the lean.
#include "levels/common/parallax.hpp"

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
