// The hint of a search: each thing it names sparkles for three seconds.
#include "platform/platform.hpp"
#include "shared/interface/widget.hpp"

namespace {
constexpr double SPARKLE_TIME = 3, SCALE = 1.4;

class HintSparkles : public Widget {
  // In a scene that scrolls they scroll with it.
  static std::string HolderOf(std::string target) {
    while (!target.empty() && !target.ends_with("_move_obj")) target = Parent(target);
    // Nothing up the chain of parents scrolls, so the sparkle goes into the widget's own holder.
    return target.empty() ? "obj_int_effects_impl" : target;
  }

  void Sparkle(const std::string& target, Point at) {
    std::string sparkle = "anm_int_effects_ho_hint_" + target, timer = "tmr_int_effects_ho_hint_" + target;
    // A hint repeated within the three seconds finds its sparkle still there: the clip starts
    // again in the same place, and no second object of that name is made.
    if (!Exists(sparkle)) {
      std::string holder = HolderOf(target);
      // The spot's x doesn't include the scrolling, which the holder would add. With the holder at
      // -200, a spot at 100 gets 300 inside it and so appears at 100.
      at.x -= Get(holder).pos_x;
      Create(Kind::anim, sparkle, holder);
      Set(sparkle, {.pos_x = at.x,
                    .pos_y = at.y,
                    .pos_z = 1000,
                    .scale_x = SCALE,
                    .scale_y = SCALE,
                    .input = false,
                    .res = "assets/interface/int_effects/anm_hint_inventory",
                    .blendmode = 2});
      // The timer hangs on the sparkle, so deleting the sparkle takes it away too.
      Create(Kind::timer, timer, sparkle);
    }
    PlayClip(sparkle, "DoAnim");
    StartTimer(timer, SPARKLE_TIME, [sparkle] { Delete(sparkle); });
  }

  Subscription hint_{"Command_Effect_ShowHoHint", [this](const Value& message) {
                       for (auto& spot : message["hint"].Items())
                         Sparkle(spot["obj_name"].Text(), {spot["pos_x"].Number(), spot["pos_y"].Number()});
                     }};
};
const WidgetClass<HintSparkles> hint_sparkles("int_effects");
}  // namespace
