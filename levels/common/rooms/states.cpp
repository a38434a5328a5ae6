// The states that rooms are made of.
#include "levels/common/rooms/states.hpp"

#include "levels/common/ways/gate_lights.hpp"
#include "shared/interface/inventory.hpp"
#include "shared/progress.hpp"

void Apply(const States& states) {
  for (auto& state : states) state();
}

State Put(std::string object, Props props) {
  return [object, props] { Set(object, props); };
}

State Put(std::initializer_list<const char*> objects, Props props) {
  return [objects = std::vector(objects), props] {
    for (auto& object : objects) Set(object, props);
  };
}

State Reveal(std::string object) { return Put(std::move(object), {.visible = true}); }
State Enable(std::string object) { return Put(std::move(object), {.active = true, .input = true}); }
State Offer(std::string object) { return Put(std::move(object), {.visible = true, .active = true, .input = true}); }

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

State IfDone(std::string event, States then) { return IfAllDone({std::move(event)}, std::move(then)); }

State IfAllDone(std::vector<std::string> events, States then) {
  return [events, then] {
    if (AllDone(events)) Apply(then);
  };
}

State Unless(std::string event, States then) {
  return [event, then] {
    if (!IsEventDone(event)) Apply(then);
  };
}
