// The states that rooms are made of.
#include "levels/common/rooms/states.hpp"

#include "levels/common/ways/gate_lights.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/progress.hpp"

namespace {
// A state is copied often and may hold much, which its copies then share.
template <class Change>
State Shared(Change change) {
  return [change = std::make_shared<const Change>(std::move(change))] { (*change)(); };
}
}  // namespace

void Apply(const States& states) {
  for (auto& state : states) state();
}

State Put(std::string object, Props props) {
  return Shared([object = std::move(object), props = std::move(props)] { Set(object, props); });
}

State Put(std::initializer_list<const char*> objects, Props props) {
  return PutEach({objects.begin(), objects.end()}, std::move(props));
}

State PutEach(std::vector<std::string> objects, Props props) {
  return Shared([objects = std::move(objects), props = std::move(props)] {
    for (auto& object : objects) Set(object, props);
  });
}

State Shade(std::string object, double light) {
  return Put(std::move(object), {.color_r = light, .color_g = light, .color_b = light});
}

State OpenWay(std::string gate) {
  return [gate] {
    Set(gate, {.active = true, .input = true});
    GrmEventLightOn(gate + "_focus");
  };
}

State FirstFrame(std::string animation, std::string clip) {
  return [animation, clip] { Set(animation, {.animfunc = clip, .frame = 0}); };
}

State Loop(std::string animation, std::string clip) {
  return [animation, clip] { PlayClip(animation, clip); };
}

State LastFrame(std::string animation, std::string clip) {
  return [animation, clip] {
    if (!clip.empty()) Set(animation, {.animfunc = clip});
    Set(animation, {.frame = 5000});
  };
}

State Plus(std::string item) { return Put("inv_" + item + "_plus", {.res = "assets/levels/common/common_res/plus"}); }
State NoPlus(std::string item) {
  return Put("inv_" + item + "_plus", {.res = "assets/levels/common/common_res/plus_noact"});
}

State Give(std::string item, std::string picture) {
  return [item, picture] { InventoryItemAdd("inv_" + item, picture); };
}

void Swap(std::string_view seen, std::string_view instead) {
  Set(seen, {.visible = false});
  Set(instead, {.visible = true});
}

void SetPosition(std::string_view object, Point at) { Set(object, {.pos_x = at.x, .pos_y = at.y}); }
Point PositionOf(std::string_view object) { return {Get(object).pos_x, Get(object).pos_y}; }

State IfDone(std::string event, States then) { return IfAllDone({std::move(event)}, std::move(then)); }

State IfAllDone(std::vector<std::string> events, States then) {
  return Shared([events = std::move(events), then = std::move(then)] {
    if (AllDone(events)) Apply(then);
  });
}

State Unless(std::string event, States then) {
  return Shared([event = std::move(event), then = std::move(then)] {
    if (!IsEventDone(event)) Apply(then);
  });
}
