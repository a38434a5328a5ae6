// What a scene looks like after an event, in small values. The live action and a loaded game apply the very same ones.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/scene/scene.hpp"

// A change that can be made at any time, any number of times, without a sound.
using State = std::function<void()>;
using States = std::vector<State>;
void Apply(const States& states);

State Put(std::string object, Props props);
State Put(std::initializer_list<const char*> objects, Props props);
State PutEach(std::vector<std::string> objects, Props props);

// These take one name or several.
State Erase(auto... names) {
  return [objects = std::vector{std::string(names)...}] {
    for (auto& object : objects) Delete(object);
  };
}
State Reveal(auto... names) { return PutEach({std::string(names)...}, {.visible = true}); }
State Conceal(auto... names) { return PutEach({std::string(names)...}, {.visible = false}); }
State Opaque(auto... names) { return PutEach({std::string(names)...}, {.alp = 1}); }
State Enable(auto... names) { return PutEach({std::string(names)...}, {.active = true, .input = true}); }
State Disable(auto... names) { return PutEach({std::string(names)...}, {.active = false, .input = false}); }
State Offer(auto... names) {
  return PutEach({std::string(names)...}, {.visible = true, .active = true, .input = true});
}

State Shade(std::string object, double light);  // 0 is black, 1 as it was painted
State OpenWay(std::string gate);                // a gate to another room works and shimmers for a while
State FirstFrame(std::string animation, std::string clip);
State Loop(std::string animation, std::string clip);  // this one runs from now on
State LastFrame(std::string animation, std::string clip = "");
State Plus(std::string item);  // a compound item shows that something new fits in
State NoPlus(std::string item);
// An item that is handed over, or comes back, flies into the bar out of this picture. Only for `everywhere`.
State Give(std::string item, std::string picture);

// For what takes two events, whichever comes first.
State IfDone(std::string event, States then);
State IfAllDone(std::vector<std::string> events, States then);
State Unless(std::string event, States then);

// At once, in an act.
void Swap(std::string_view seen, std::string_view instead);  // a clip stands in for a picture
void SetPosition(std::string_view object, Point at);
Point PositionOf(std::string_view object);  // in its holder
