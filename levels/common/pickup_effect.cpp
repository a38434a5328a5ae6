// Fades a copy of the collected object out above everything else.
#include "levels/common/pickup_effect.hpp"

#include "platform/platform.hpp"
#include "shared/interface/widget.hpp"

// Makes the sparks that accompany a collected object. AddSparks hangs them on the object itself,
// while PlayEffectHO works on a copy in the top widget and leaves the original where it is. In
// both, LimitEmitter ties the sparks to the picture they belong to.
void AddSparks(const std::string& object, const std::string& sparks) {
  Create(Kind::pfx, sparks, object);
  Set(sparks, {.pos_x = Get(object).drawoff_x,
               .pos_y = Get(object).drawoff_y,
               .pos_z = 10,
               .res = "assets/interface/resources/effects_ho",
               .blendmode = 2});
  LimitEmitter(sparks, object);
}

void PlayEffectHO(std::string object, Callback end, double time, std::string effect) {
  std::string copy = object + "_effect", sparks = "pfx_effect_ho_" + object, top(InterfaceWidget_Top_Name);
  // Input goes first, so that the object takes no second press while its copy fades.
  Set(object, {.input = false});
  Point at = PositionIn(object, top);
  Properties shown = Get(object), layer = Get(WIDGET_LAYER);
  // The copy leaves the scaled widget layer, so position and scale are multiplied by that layer's
  // scale to keep it looking the same.
  at = {at.x * layer.scale_x, at.y * layer.scale_y};
  Copy(object, "_effect", top);
  Set(copy, {.pos_x = at.x,
             .pos_y = at.y,
             .scale_x = shown.scale_x * layer.scale_x,
             .scale_y = shown.scale_y * layer.scale_y,
             .active = true});
  Create(Kind::pfx, sparks, top);
  Set(sparks, {.pos_x = at.x + shown.drawoff_x,
               .pos_y = at.y + shown.drawoff_y,
               .pos_z = 10,
               .input = false,
               .res = effect,
               .blendmode = 2});
  LimitEmitter(sparks, copy);
  // Everything is captured by value, because the fade ends long after this function has returned.
  // `end` runs before the copy and the sparks are deleted.
  Animate(copy, Key::alp, {{0, 1}, {time, 0}}, [=] {
    if (end) end();
    Delete({sparks, copy});
  });
}
